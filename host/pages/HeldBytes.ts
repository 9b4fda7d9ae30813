const mostOfPerson = 200 * 2 ** 20;
const mostOfAll = 1000 * 2 ** 20;

/**
 * Counts what has to be there whole before the host can change it, such as a script. Each person may have so much of it at
 * a time. When all together have too much, whoever has more than an equal share gets no more.
 */
export class HeldBytes {
  readonly #held = new Map<string, number>();
  #all = 0;

  /** For one thing of a person's: it's told each time how much there is of it, and 0 at the end. Fails when that's too much. */
  of(person: string): (size: number) => void {
    let known = 0;
    return (size) => {
      const more = size - known;
      known = size;
      this.#all += more;
      const own = (this.#held.get(person) ?? 0) + more;
      if (own) this.#held.set(person, own);
      else this.#held.delete(person);
      const most = this.#all > mostOfAll ? mostOfAll / this.#held.size : mostOfPerson;
      if (more > 0 && own > Math.min(most, mostOfPerson)) throw new Error("Too much is to be changed at once");
    };
  }
}
