import { closeContext } from "../closeContext";
import worklet from "./microphone.worklet.ts?worker&url";

interface MicrophoneOptions {
  /** In Hz. The browser converts the sound. */
  readonly sampleRate: number;
  readonly channels?: 1 | 2;
  /** Lets the browser take out echo and noise and even out the level. */
  readonly processing?: boolean;
}

interface MicrophoneListeners {
  /** PCM16, 1,024 samples of each channel at a time, interleaved. */
  readonly onChunk: (chunk: Int16Array<ArrayBuffer>) => void;
  /** The microphone was unplugged, or its permission withdrawn. No more chunks come. */
  readonly onLost: () => void;
}

/**
 * The only place where the app records. While a phone call has the microphone, no chunks come. Call `takeSound` before
 * you open it.
 */
export class Microphone {
  /** Only until it's closed: some browsers never let go of what has recorded, and the sound would stay with it. */
  #listeners: MicrophoneListeners | undefined;
  #stream: MediaStream | undefined;
  #context: AudioContext | undefined;
  #source: MediaStreamAudioSourceNode | undefined;
  #chunks: AudioWorkletNode | undefined;
  readonly #closing = new AbortController();

  constructor(listeners: MicrophoneListeners) {
    this.#listeners = listeners;
  }

  /** Fails when there is no microphone, or it can't be used. If it's closed meanwhile, it records nothing. */
  async open({ sampleRate, channels = 1, processing = false }: MicrophoneOptions): Promise<void> {
    const audio = {
      channelCount: channels,
      echoCancellation: processing,
      noiseSuppression: processing,
      autoGainControl: processing,
    };
    this.#stream = await navigator.mediaDevices.getUserMedia({ audio });
    const { signal } = this.#closing;
    if (signal.aborted) return this.close(); // the browser's question for the permission can stay open for long
    const track = this.#stream.getAudioTracks()[0]!;
    const lose = () => {
      const listeners = this.#listeners;
      this.close();
      listeners?.onLost();
    };
    track.addEventListener("ended", lose, { signal });
    const context = new AudioContext({ sampleRate });
    this.#context = context;
    track.addEventListener("unmute", () => void context.resume(), { signal });
    try {
      await context.audioWorklet.addModule(worklet);
    } catch (error) {
      if (signal.aborted) return;
      this.close();
      throw error;
    }
    if (signal.aborted) return;
    const chunks = new AudioWorkletNode(context, "microphone-chunks", {
      numberOfOutputs: 0,
      channelCount: channels,
      channelCountMode: "explicit", // or a mono microphone would give only one channel
    });
    chunks.port.onmessage = ({ data }) => {
      if (!track.muted) this.#listeners?.onChunk(data);
    };
    this.#chunks = chunks;
    this.#source = context.createMediaStreamSource(this.#stream);
    this.#source.connect(chunks);
  }

  /** Also ends an `open` that is under way. The browser no longer shows that it records. */
  close(): void {
    this.#closing.abort();
    this.#listeners = undefined;
    for (const track of this.#stream?.getTracks() ?? []) track.stop();
    this.#source?.disconnect();
    if (this.#context) void closeContext(this.#context, this.#chunks);
    this.#context = undefined;
  }
}
