/** Lets a few go at once. The others wait for their turn, in the order in which they came. */
export class TurnQueue {
  readonly #limit: number;
  /** Those that go, then those that wait. */
  readonly #starts: (() => void)[] = [];

  constructor(limit: number) {
    this.#limit = limit;
  }

  /** Does the work when it is its turn. What was given up while it waited isn't begun, and fails with the reason. */
  async run<T>(work: () => Promise<T>, givenUp: AbortSignal): Promise<T> {
    givenUp.throwIfAborted();
    const turn = new AbortController();
    try {
      await this.enter(AbortSignal.any([turn.signal, givenUp]));
      givenUp.throwIfAborted();
      return await work();
    } finally {
      turn.abort();
    }
  }

  /** Resolves when it is the caller's turn, which lasts until `ended` fires. That also ends the wait for it. */
  enter(ended: AbortSignal): Promise<void> {
    if (ended.aborted) return Promise.resolve(); // it would never fire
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
