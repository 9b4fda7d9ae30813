/** Lets each person have so much in a time, in ms. */
export class Allowance {
  readonly #most: number;
  readonly #time: number;
  #taken = new Map<string, number>();
  #end = 0;

  constructor(most: number, time: number) {
    this.#most = most;
    this.#time = time;
  }

  /** Answers false where that would be too much. */
  take(person: string, amount: number): boolean {
    if (Date.now() > this.#end) [this.#taken, this.#end] = [new Map(), Date.now() + this.#time];
    const taken = (this.#taken.get(person) ?? 0) + amount;
    if (taken <= this.#most) this.#taken.set(person, taken);
    return taken <= this.#most;
  }
}
