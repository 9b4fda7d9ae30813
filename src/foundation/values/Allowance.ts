/** Limits how much each user of something may take within a time, in ms. */
export class Allowance {
  readonly #most: number;
  readonly #time: number;
  #taken = new Map<string, number>();
  #end = 0;

  constructor(most: number, time: number) {
    this.#most = most;
    this.#time = time;
  }

  /** Returns false where that would be too much. */
  take(amount = 1, who = ""): boolean {
    const now = performance.now();
    if (now > this.#end) [this.#taken, this.#end] = [new Map(), now + this.#time];
    const taken = (this.#taken.get(who) ?? 0) + amount;
    if (taken <= this.#most) this.#taken.set(who, taken);
    return taken <= this.#most;
  }
}
