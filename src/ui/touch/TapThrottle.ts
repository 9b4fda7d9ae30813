/** Lets an action run at most once at a time, and not sooner than the interval after the last one began. */
export class TapThrottle {
  #busy = false;
  #lastTap = Number.NEGATIVE_INFINITY;

  async run(action: () => unknown, interval: number): Promise<void> {
    const now = Date.now();
    // The clock of the phone may be set back, so the distance counts.
    if (this.#busy || Math.abs(now - this.#lastTap) < interval) return;
    this.#busy = true;
    this.#lastTap = now;
    try {
      await action();
    } finally {
      this.#busy = false;
    }
  }
}
