// The types of the browser's audio thread, which the type library leaves out.
declare abstract class AudioWorkletProcessor {
  readonly port: MessagePort;
}
declare function registerProcessor(name: string, processor: new () => AudioWorkletProcessor): void;

const chunkLength = 1024;

/** Gathers the browser's blocks of 128 samples into chunks of PCM16, with the channels interleaved. */
class MicrophoneChunks extends AudioWorkletProcessor {
  #chunk = new Int16Array();
  #filled = 0;
  #isOver = false;

  constructor() {
    super();
    this.port.onmessage = () => {
      this.#isOver = true; // see `closeContext`
    };
  }

  process([channels = []]: readonly (readonly Float32Array[])[]): boolean {
    for (let at = 0; at < (channels[0]?.length ?? 0); at++) {
      if (this.#filled === 0) this.#chunk = new Int16Array(chunkLength * channels.length);
      for (const channel of channels) {
        const sample = Math.max(-1, Math.min(1, channel[at]!));
        this.#chunk[this.#filled++] = Math.round(sample * (sample < 0 ? 0x8000 : 0x7fff));
      }
      if (this.#filled < this.#chunk.length) continue;
      this.port.postMessage(this.#chunk, [this.#chunk.buffer]);
      this.#filled = 0;
    }
    if (this.#isOver) this.port.postMessage("close");
    return !this.#isOver;
  }
}

registerProcessor("microphone-chunks", MicrophoneChunks);
