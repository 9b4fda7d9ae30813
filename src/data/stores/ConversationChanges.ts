/** What has been done with conversations here, in this run of the app: the service's lists may not know of it yet. */
export class ConversationChanges {
  /** When each was last changed or deleted. */
  readonly #changedAt = new Map<string, number>();
  /** Those that are being watched, as by an open chat, once for each watcher. */
  readonly #kept: string[] = [];

  note(ids: readonly string[]): void {
    for (const id of ids) this.#changedAt.set(id, Date.now());
  }

  hasChanged(id: string, since: number): boolean {
    return (this.#changedAt.get(id) ?? 0) > since;
  }

  /** Until the function that it returns is called, no list of the service takes the conversation away. */
  keep(id: string): () => void {
    this.#kept.push(id);
    return () => this.#kept.splice(this.#kept.indexOf(id), 1);
  }

  isKept(id: string): boolean {
    return this.#kept.includes(id);
  }
}
