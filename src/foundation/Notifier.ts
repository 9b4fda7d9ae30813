import { onAbort } from "../platform/onAbort";

/** What view models and managers extend: state that lives outside React and tells its listeners when it changed. */
export class Notifier {
  readonly #listeners = new Set<() => void>();
  readonly #lifetime = new AbortController();

  get disposed(): boolean {
    return this.#lifetime.signal.aborted;
  }

  /** Fires at dispose. Code that has waited for something checks it: the page may be gone. */
  get lifetime(): AbortSignal {
    return this.#lifetime.signal;
  }

  /** An arrow function, so that it can be handed to `useSyncExternalStore` as it is. */
  readonly subscribe = (listener: () => void): (() => void) => {
    if (!this.disposed) this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /** A page may be gone while its reply still streams: a disposed notifier stays silent instead of failing. */
  notifyListenersSafely(): void {
    if (this.disposed) return;
    for (const listener of [...this.#listeners]) listener();
  }

  /** Calls these at dispose, such as the functions that `subscribe` and `follow` return. */
  onDispose(...ends: readonly (() => unknown)[]): void {
    for (const end of ends) onAbort(this.lifetime, end);
  }

  dispose(): void {
    if (this.disposed) return;
    this.#lifetime.abort();
    this.#listeners.clear();
  }
}
