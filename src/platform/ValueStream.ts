/** A value that changes over time. A new subscriber hears the latest value at once, then every change. */
export class ValueStream<T> {
  readonly #subscribers = new Set<(value: T) => void>();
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
    for (const subscriber of [...this.#subscribers]) subscriber(value);
  }

  subscribe(subscriber: (value: T) => void): () => void {
    this.#subscribers.add(subscriber);
    subscriber(this.#value);
    return () => this.#subscribers.delete(subscriber);
  }

  /** For `useSyncExternalStore`, which reads the value by itself and must not be called at once. */
  readonly onChange = (listener: () => void): (() => void) => {
    const subscriber = () => listener();
    this.#subscribers.add(subscriber);
    return () => this.#subscribers.delete(subscriber);
  };
}
