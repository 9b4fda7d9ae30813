import worklet from "./microphone.worklet.ts?worker&url";

interface MicrophoneOptions {
  /** In Hz. The browser converts. */
  readonly sampleRate: number;
  readonly channels?: 1 | 2;
  /** Lets the browser take out echo and noise and even out the level. */
  readonly processing?: boolean;
}

interface MicrophoneListeners {
  /** PCM16, 1,024 samples of each channel at a time, with those of several channels in turn. */
  readonly onChunk: (chunk: Int16Array<ArrayBuffer>) => void;
  /** It was unplugged, or its permission withdrawn. Nothing more comes. */
  readonly onLost: () => void;
}

/**
 * The one recorder of the app. While a phone call has the microphone, nothing comes either. Take the sound before you
 * open it (`takeSound`).
 */
export class Microphone {
  readonly #listeners: MicrophoneListeners;
  #stream: MediaStream | undefined;
  #context: AudioContext | undefined;
  #isClosed = false;

  constructor(listeners: MicrophoneListeners) {
    this.#listeners = listeners;
  }

  /** Fails when there is none, or it can't be had. Closed meanwhile, it records nothing. */
  async open({ sampleRate, channels = 1, processing = false }: MicrophoneOptions): Promise<void> {
    const audio = {
      channelCount: channels,
      echoCancellation: processing,
      noiseSuppression: processing,
      autoGainControl: processing,
    };
    this.#stream = await navigator.mediaDevices.getUserMedia({ audio });
    if (this.#isClosed) return this.close(); // the question for the permission can stand there for long
    const track = this.#stream.getAudioTracks()[0]!;
    track.addEventListener("ended", () => {
      if (this.#isClosed) return;
      this.close();
      this.#listeners.onLost();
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
      channelCountMode: "explicit", // or a microphone of one channel would leave the second one out
    });
    chunks.port.onmessage = ({ data }) => {
      if (!this.#isClosed && !track.muted) this.#listeners.onChunk(data);
    };
    context.createMediaStreamSource(this.#stream).connect(chunks);
  }

  /** Also while it is being opened. The browser's recording sign goes off. */
  close(): void {
    this.#isClosed = true;
    for (const track of this.#stream?.getTracks() ?? []) track.stop();
    void this.#context?.close();
    this.#context = undefined;
  }
}
