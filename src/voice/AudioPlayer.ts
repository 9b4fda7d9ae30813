import { ValueStream } from "../platform/ValueStream";

export type VoicePlayState = "idle" | "loading" | "playing" | "completed";

/** Plays one file at a time. */
export class AudioPlayer {
  readonly #element: HTMLAudioElement;
  #playing: PromiseWithResolvers<boolean> | undefined;
  readonly state = new ValueStream<VoicePlayState>("idle");

  /** Some browsers let an element sound only if a tap has made it (`soundInTap`). */
  constructor(element = new Audio()) {
    this.#element = element;
    element.onwaiting = () => this.state.set("loading");
    element.onplaying = () => this.state.set("playing");
    element.onended = () => this.#finish("completed");
    // By the phone: another app sounds, or the headphones are gone.
    element.onpause = () => {
      if (element.paused && !element.ended) this.#finish("idle");
    };
    element.onerror = () => this.#playing?.reject(element.error);
  }

  /** Returns false when it was stopped before its end, perhaps by the phone. Fails when it can't be played. */
  async play(file: Blob): Promise<boolean> {
    this.stop();
    const address = URL.createObjectURL(new Blob([file])); // without its type, which isn't always the right one
    const playing = Promise.withResolvers<boolean>();
    this.#playing = playing;
    this.state.set("loading");
    this.#element.src = address;
    this.#element.play().catch(playing.reject); // after a stop this comes too late
    try {
      return await playing.promise;
    } catch (error) {
      if (this.#playing === playing) this.#finish("idle");
      throw error;
    } finally {
      setTimeout(() => URL.revokeObjectURL(address), 1000); // stopped at once, the element still asks for it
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
