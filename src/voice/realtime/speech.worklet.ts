// The types of the browser's audio thread, which the type library leaves out.
declare abstract class AudioWorkletProcessor {
  readonly port: MessagePort;
}
declare function registerProcessor(name: string, processor: new () => AudioWorkletProcessor): void;

/** Plays speech. Holds all that has arrived, so that a busy or hidden page leaves no gap. */
class Speech extends AudioWorkletProcessor {
  #chunks: Int16Array[] = [];
  #isWhole = true;
  #isSounding = false;
  #isOver = false;

  constructor() {
    super();
    this.port.onmessage = ({ data }: MessageEvent<Int16Array | "end" | "flush" | "close">) => {
      this.#isWhole = typeof data === "string";
      this.#isOver ||= data === "close"; // see `closeContext`
      if (typeof data !== "string") this.#chunks.push(data);
      else if (data !== "end") this.#chunks = [];
    };
  }

  process(_inputs: unknown, [[output]]: [[Float32Array]]): boolean {
    let filled = 0;
    while (filled < output.length && this.#chunks[0]) {
      const [chunk] = this.#chunks;
      const part = chunk.subarray(0, output.length - filled);
      for (const sample of part) output[filled++] = sample / 0x8000;
      if (part.length < chunk.length) this.#chunks[0] = chunk.subarray(part.length);
      else this.#chunks.shift();
    }
    // On a slow network speech can pause. It's over only once its end has arrived.
    const isSounding = filled > 0 || (this.#isSounding && !this.#isWhole);
    if (isSounding !== this.#isSounding) this.port.postMessage(isSounding);
    this.#isSounding = isSounding;
    if (this.#isOver) this.port.postMessage("close");
    return !this.#isOver;
  }
}

registerProcessor("speech", Speech);
