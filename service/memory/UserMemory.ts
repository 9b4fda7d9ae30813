/*
 * Keeps one memory record per user in the state's "memories" table, with remembered items and open
 * suggestions. Reads go through one getter and writes through one method that stores a new record,
 * so nothing is cached in the class. Requests that can't be met throw a Refusal before anything is
 * stored.
 */
import { Refusal, refusalCode } from "../envelope";
import type { State, User } from "../State";

interface MemoryItem {
  readonly id: number;
  readonly content: string;
  readonly updated_time: string;
}

export interface MemorySuggestion {
  readonly id: number;
  readonly action: "add" | "update" | "delete";
  readonly item_id?: number;
  readonly old_content?: string;
  readonly new_content?: string;
  readonly created_at: string;
}

interface Memory {
  readonly instruction?: string;
  /** In seconds since the epoch. */
  readonly instructionAt?: number;
  readonly response?: string;
  /** The latest first. */
  readonly items: readonly MemoryItem[];
  /** Nobody has decided on them yet. The oldest first. */
  readonly suggestions: readonly MemorySuggestion[];
  /**
   * Items and suggestions draw from this one counter, and removing something doesn't lower it, so
   * ids aren't given out twice.
   */
  readonly lastId: number;
}

const empty: Memory = { items: [], suggestions: [], lastId: 0 };
const mostItems = 15;

/** What the assistant remembers about one user. */
export class UserMemory {
  readonly #state: State;
  readonly #user: User;

  constructor(state: State, user: User) {
    this.#state = state;
    this.#user = user;
  }

  get all(): Memory {
    return this.#state.table<Memory>("memories").get(this.#user.uid) ?? empty;
  }

  /**
   * Merges only at the top level: a list passed here replaces the old one entirely.
   */
  change(changes: Partial<Memory>): void {
    this.#state.table<Memory>("memories").set(this.#user.uid, { ...this.all, ...changes });
  }

  /** Adds one, or writes the one with this id anew. */
  write(content: string, id?: number): void {
    const { items, lastId } = this.all;
    // Only new items count against the limit; a full memory can still be rewritten.
    if (id === undefined && items.length >= mostItems) throw new Refusal(refusalCode.badRequest, "The memory is full");
    if (id !== undefined) this.#item(id);
    const item = { id: id ?? lastId + 1, content, updated_time: new Date().toISOString() };
    // A rewritten item moves to the front. The maximum keeps the counter from falling: rewriting
    // item 4 when the last id is 9 leaves it at 9.
    this.change({ items: [item, ...items.filter((other) => other.id !== id)], lastId: Math.max(lastId, item.id) });
  }

  forget(id: number): void {
    this.#item(id);
    this.change({ items: this.all.items.filter((item) => item.id !== id) });
  }

  suggest(suggestion: Omit<MemorySuggestion, "id" | "created_at">): void {
    const { suggestions, lastId } = this.all;
    const made = { ...suggestion, id: lastId + 1, created_at: new Date().toISOString() };
    this.change({ suggestions: [...suggestions, made], lastId: made.id });
  }

  /** Takes it off the list. Each is decided once. */
  decide(id: number): MemorySuggestion {
    // Only removes the suggestion and hands it back; the items stay untouched, so carrying it out
    // is up to the caller.
    const { suggestions } = this.all;
    const decided = suggestions.find((suggestion) => suggestion.id === id);
    if (!decided) throw new Refusal(refusalCode.notFound, "This suggestion was decided already");
    this.change({ suggestions: suggestions.filter((suggestion) => suggestion !== decided) });
    return decided;
  }

  #item(id: number): void {
    if (!this.all.items.some((item) => item.id === id)) {
      throw new Refusal(refusalCode.notFound, "This memory doesn't exist");
    }
  }
}
