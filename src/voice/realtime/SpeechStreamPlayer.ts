import { logError } from "../../foundation/log/logger";
import { ValueStream } from "../../platform/ValueStream";
import { closeContext } from "../closeContext";
import worklet from "./speech.worklet.ts?worker&url";

/** Plays speech while it arrives, as PCM16 mono. What hasn't sounded yet waits in the audio thread. */
export class SpeechStreamPlayer {
  readonly #context: AudioContext;
  readonly #speech: Promise<AudioWorkletNode>;
  /** From a speech's first sample to its last, also while it waits for the network. */
  readonly isSounding = new ValueStream(false);

  constructor(sampleRate: number) {
    this.#context = new AudioContext({ sampleRate });
    this.#speech = this.#open();
    this.#speech.catch((error) => logError("RealTimeMediaMixin", "record error", error));
  }

  /** Call it after a tap or while the app records, or the browser allows no sound. */
  resume(): void {
    void this.#context.resume();
  }

  play(samples: Int16Array<ArrayBuffer>): void {
    this.#send(samples, [samples.buffer]);
  }

  /** All of this speech has arrived. */
  end(): void {
    this.#send("end");
  }

  /** Stops at once and drops the rest. */
  flush(): void {
    this.#send("flush");
  }

  close(): void {
    const close = (speech?: AudioWorkletNode) => closeContext(this.#context, speech);
    void this.#speech.then(close, () => close());
  }

  async #open(): Promise<AudioWorkletNode> {
    await this.#context.audioWorklet.addModule(worklet);
    const speech = new AudioWorkletNode(this.#context, "speech", { numberOfInputs: 0, outputChannelCount: [1] });
    speech.port.onmessage = ({ data }) => this.isSounding.set(data);
    speech.connect(this.#context.destination);
    return speech;
  }

  #send(message: Int16Array | "end" | "flush", transfer: Transferable[] = []): void {
    this.#speech.then(({ port }) => port.postMessage(message, transfer)).catch(() => {});
  }
}
