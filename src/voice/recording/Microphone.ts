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
  #isClosed = false;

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
    if (this.#isClosed) return this.close(); // the browser's question for the permission can stay open for long
    const track = this.#stream.getAudioTracks()[0]!;
    track.addEventListener("ended", () => {
      const listeners = this.#listeners;
      this.close();
      listeners?.onLost();
    });
    const context = new AudioContext({ sampleRate });
    this.#context = context;
    track.addEventListener("unmute", () => void context.resume());
    try {
      await context.audioWorklet.addModule(worklet);
    } catch (error) {
      if (this.#isClosed) return;
      this.close();
      throw error;
    }
    if (this.#isClosed) return;
    const chunks = new AudioWorkletNode(context, "microphone-chunks", {
      numberOfOutputs: 0,
      channelCount: channels,
      channelCountMode: "explicit", // or a mono microphone would give only one channel
    });
    chunks.port.onmessage = ({ data }) => {
      if (!track.muted) this.#listeners?.onChunk(data);
    };
    context.createMediaStreamSource(this.#stream).connect(chunks);
  }

  /** Also ends an `open` that is under way. The browser no longer shows that it records. */
  close(): void {
    this.#isClosed = true;
    this.#listeners = undefined;
    for (const track of this.#stream?.getTracks() ?? []) track.stop();
    void this.#context?.close();
    this.#context = undefined;
  }
}
