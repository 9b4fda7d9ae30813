import type { ServerResponse } from "node:http";

const mostOfPerson = 200 * 2 ** 20;
const mostOfAll = 1000 * 2 ** 20;

/**
 * Counts the memory for what must be there whole before it can go on, such as a script that is to be changed. Each
 * person has a limit. When everybody together has too much, those with more than an equal share get no more.
 */
export class HeldBytes {
  readonly #held = new Map<string, number>();
  #all = 0;

  /**
   * Returns a function that counts one thing of a person's. Call it with the thing's size each time that has grown: it
   * throws when that's too much. What is held for an `answer` counts until that closes, everything else until the
   * function is called with 0.
   */
  of(person: string, answer?: ServerResponse): (size: number) => void {
    let known = 0;
    const tell = (size: number) => {
      const more = size - known;
      const own = (this.#held.get(person) ?? 0) + more;
      const share = this.#all + more > mostOfAll ? mostOfAll / Math.max(this.#held.size, 1) : mostOfPerson;
      if (more > 0 && own > Math.min(share, mostOfPerson)) throw new Error("Too much at once");
      known = size;
      this.#all += more;
      if (own) this.#held.set(person, own);
      else this.#held.delete(person);
    };
    answer?.on("close", () => tell(0));
    return (size) => {
      if (answer?.closed) throw new Error("Nobody waits for it");
      tell(size);
    };
  }
}

export const heldBytes = new HeldBytes();
