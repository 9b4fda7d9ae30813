/**
 * Keeps things by their names, each for a share: a person, a network address, or one page. A share that has too many
 * loses its oldest. When all things together are too large, the share that has the most of them loses its oldest.
 */
export class FairMemory<Value, Name = string> {
  readonly #mostOfShare: number;
  readonly #mostOfAll: number;
  readonly #onForget: (name: Name, value: Value) => void;
  readonly #kept = new Map<Name, { readonly share: string; readonly value: Value; readonly size: number }>();
  /** The names of each share, the one used last at the end. */
  readonly #shares = new Map<string, Set<Name>>();
  /**
   * The shares by how many names they have, the one used last at the end. So the largest is found at once, also among
   * thousands.
   */
  readonly #byCount: Set<Set<Name>>[] = [];
  #size = 0;

  /** The first limit counts the things of one share, the second one is the size of all things together. */
  constructor(mostOfShare: number, mostOfAll: number, onForget: (name: Name, value: Value) => void = () => {}) {
    this.#mostOfShare = mostOfShare;
    this.#mostOfAll = mostOfAll;
    this.#onForget = onForget;
  }

  get(name: Name): Value | undefined {
    const found = this.#kept.get(name);
    if (found) this.#change(found.share, (names) => names.delete(name) && names.add(name));
    return found?.value;
  }

  /** Also for a value that has grown. */
  set(share: string, name: Name, value: Value, size = 1): void {
    this.delete(name);
    this.#kept.set(name, { share, value, size });
    this.#size += size;
    const names = this.#change(share, (names) => names.add(name));
    if (names.size > this.#mostOfShare) this.#forgetOldest(names);
    while (this.#size > this.#mostOfAll) this.#forgetOldest(first(this.#byCount.at(-1)!));
  }

  delete(name: Name): void {
    const found = this.#kept.get(name);
    if (!found) return;
    this.#kept.delete(name);
    this.#size -= found.size;
    this.#change(found.share, (names) => names.delete(name));
  }

  namesOf(share: string): readonly Name[] {
    return [...(this.#shares.get(share) ?? [])];
  }

  #change(share: string, change: (names: Set<Name>) => void): Set<Name> {
    const names = this.#shares.get(share) ?? new Set();
    this.#byCount[names.size]?.delete(names);
    change(names);
    if (names.size) {
      this.#shares.set(share, names);
      this.#byCount[names.size] ??= new Set();
      this.#byCount[names.size]!.add(names);
    } else this.#shares.delete(share);
    while (this.#byCount.length && !this.#byCount.at(-1)?.size) this.#byCount.pop();
    return names;
  }

  #forgetOldest(names: Set<Name>): void {
    const name = first(names);
    const { value } = this.#kept.get(name)!;
    this.delete(name);
    this.#onForget(name, value);
  }
}

const first = <Item>(items: Set<Item>): Item => items.values().next().value!;
