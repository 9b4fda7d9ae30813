/** Lets a few go at once. The others wait for their turn, in the order in which they came. */
export class TurnQueue {
  readonly #limit: number;
  /** Those who go, then those who wait. */
  readonly #starts: (() => void)[] = [];

  constructor(limit: number) {
    this.#limit = limit;
  }

  /** Resolves when it is one's turn, which lasts until `ended` fires. Who has ended while waiting waits no more. */
  enter(ended: AbortSignal): Promise<void> {
    return new Promise((start) => {
      this.#starts.push(start);
      if (this.#starts.length <= this.#limit) start();
      ended.addEventListener("abort", () => {
        this.#starts.splice(this.#starts.indexOf(start), 1);
        this.#starts[this.#limit - 1]?.();
        start();
      });
    });
  }
}
