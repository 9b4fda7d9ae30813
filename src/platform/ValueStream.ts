/** A value that changes over time. */
export class ValueStream<T> {
  readonly #listeners = new Set<(value: T) => void>();
  #value: T;

  constructor(initial: T) {
    this.#value = initial;
  }

  get value(): T {
    return this.#value;
  }

  set(value: T): void {
    if (Object.is(value, this.#value)) return;
    this.#value = value;
    for (const listener of [...this.#listeners]) listener(value);
  }

  /** Tells of each change. An arrow function, so that it can be handed to `useSyncExternalStore` as it is. */
  readonly subscribe = (listener: (value: T) => void): (() => void) => {
    const own = (value: T) => listener(value); // the same listener may come twice
    this.#listeners.add(own);
    return () => this.#listeners.delete(own);
  };

  /** Tells the value now, and then each change. */
  follow(follower: (value: T) => void): () => void {
    const stop = this.subscribe(follower);
    follower(this.#value);
    return stop;
  }
}
