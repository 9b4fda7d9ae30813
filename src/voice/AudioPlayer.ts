import { ValueStream } from "../platform/ValueStream";

export type VoicePlayState = "idle" | "loading" | "playing" | "completed";

/** Plays one file at a time. */
export class AudioPlayer {
  readonly #element: HTMLAudioElement;
  #playing: PromiseWithResolvers<boolean> | undefined;
  readonly state = new ValueStream<VoicePlayState>("idle");

  /** Some browsers let an element sound only if it was made in a tap, by `soundInTap`. */
  constructor(element = new Audio()) {
    this.#element = element;
    element.onwaiting = () => this.state.set("loading");
    element.onplaying = () => this.state.set("playing");
    element.onended = () => this.#finish("completed");
    // The phone has paused it: another app plays something, or the headphones are gone.
    element.onpause = () => {
      if (element.paused && !element.ended) this.#finish("idle");
    };
    element.onerror = () => this.#playing?.reject(element.error);
  }

  /** Returns false if the file was stopped before its end, perhaps by the phone. Fails if it can't be played. */
  async play(file: Blob): Promise<boolean> {
    this.stop();
    const address = URL.createObjectURL(new Blob([file])); // without its type, which isn't always the right one
    const playing = Promise.withResolvers<boolean>();
    this.#playing = playing;
    this.state.set("loading");
    this.#element.src = address;
    this.#element.play().catch(playing.reject); // after a stop this changes nothing
    try {
      return await playing.promise;
    } catch (error) {
      if (this.#playing === playing) this.#finish("idle");
      throw error;
    } finally {
      setTimeout(() => URL.revokeObjectURL(address), 1000); // an element that is stopped at once still asks for it
    }
  }

  stop(): void {
    this.#finish("idle");
    this.#element.pause();
  }

  #finish(state: VoicePlayState): void {
    this.#playing?.resolve(state === "completed");
    this.#playing = undefined;
    this.state.set(state);
  }
}
