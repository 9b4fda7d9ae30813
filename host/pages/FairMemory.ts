/**
 * Keeps things by their names, so many for each share: a person, a network address, or one page. Whoever has too much
 * loses their own oldest, and nobody else's.
 */
export class FairMemory<Value> {
  readonly #mostOfShare: number;
  readonly #mostShares: number;
  readonly #onForget: (name: string, value: Value) => void;
  readonly #kept = new Map<string, { readonly share: string; readonly value: Value }>();
  /** The names of each share. Those last used come last, and so do their shares. */
  readonly #shares = new Map<string, Set<string>>();

  constructor(mostOfShare: number, mostShares: number, onForget: (name: string, value: Value) => void = () => {}) {
    this.#mostOfShare = mostOfShare;
    this.#mostShares = mostShares;
    this.#onForget = onForget;
  }

  get(name: string): Value | undefined {
    const found = this.#kept.get(name);
    if (found) this.#use(found.share, name);
    return found?.value;
  }

  set(share: string, name: string, value: Value): void {
    this.delete(name);
    this.#kept.set(name, { share, value });
    const names = this.#use(share, name);
    if (names.size > this.#mostOfShare) this.#forget(first(names));
    if (this.#shares.size > this.#mostShares) for (const each of this.namesOf(first(this.#shares))) this.#forget(each);
  }

  delete(name: string): void {
    const found = this.#kept.get(name);
    if (!found) return;
    this.#kept.delete(name);
    const names = this.#shares.get(found.share)!;
    names.delete(name);
    if (names.size === 0) this.#shares.delete(found.share);
  }

  namesOf(share: string): readonly string[] {
    return [...(this.#shares.get(share) ?? [])];
  }

  #use(share: string, name: string): Set<string> {
    const names = this.#shares.get(share) ?? new Set();
    names.delete(name);
    names.add(name);
    this.#shares.delete(share);
    this.#shares.set(share, names);
    return names;
  }

  #forget(name: string): void {
    const { value } = this.#kept.get(name)!;
    this.delete(name);
    this.#onForget(name, value);
  }
}

const first = (names: { keys(): IterableIterator<string> }) => names.keys().next().value!;
