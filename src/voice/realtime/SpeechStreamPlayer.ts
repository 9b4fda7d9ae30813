import { logError } from "../../foundation/log/logger";
import { ValueStream } from "../../platform/ValueStream";
import worklet from "./speech.worklet.ts?worker&url";

/** Plays speech while it arrives: PCM16 of one channel at this rate. All of it waits in the audio thread. */
export class SpeechStreamPlayer {
  readonly #context: AudioContext;
  readonly #port: Promise<MessagePort>;
  /** From the first sample until the last one that belongs to the speech. */
  readonly isSounding = new ValueStream(false);

  constructor(sampleRate: number) {
    this.#context = new AudioContext({ sampleRate });
    this.#port = this.#open();
    this.#port.catch((error) => logError("RealTimeMediaMixin", "record error", error));
  }

  /** Browsers let it sound after a tap, or while they record. */
  resume(): void {
    void this.#context.resume();
  }

  play(samples: Int16Array<ArrayBuffer>): void {
    this.#send(samples, [samples.buffer]);
  }

  /** Nothing more belongs to this speech. */
  end(): void {
    this.#send("end");
  }

  /** Silence at once. */
  flush(): void {
    this.#send("flush");
  }

  close(): void {
    if (this.#context.state !== "closed") void this.#context.close();
  }

  async #open(): Promise<MessagePort> {
    await this.#context.audioWorklet.addModule(worklet);
    const speech = new AudioWorkletNode(this.#context, "speech", { numberOfInputs: 0, outputChannelCount: [1] });
    speech.port.onmessage = ({ data }) => this.isSounding.set(data);
    speech.connect(this.#context.destination);
    return speech.port;
  }

  #send(message: Int16Array | "end" | "flush", transfer: Transferable[] = []): void {
    this.#port.then((port) => port.postMessage(message, transfer)).catch(() => {});
  }
}
