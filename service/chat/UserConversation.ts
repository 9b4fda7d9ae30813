import { Refusal, refusalCode } from "../envelope";
import type { ChatItem, Conversation, State, User } from "../State";

/** One conversation of one user, with its items. */
export class UserConversation {
  readonly #state: State;
  readonly #user: User;
  readonly #id: string;
  readonly #key: string;

  constructor(state: State, user: User, id: string) {
    this.#state = state;
    this.#user = user;
    this.#id = id;
    this.#key = `${user.uid}/${id}`;
  }

  get exists(): boolean {
    return this.#state.conversations.get(this.#key) !== undefined;
  }

  get record(): Conversation {
    const record = this.#state.conversations.get(this.#key);
    if (!record) throw new Refusal(refusalCode.notFound, "This conversation doesn't exist");
    return record;
  }

  /** Makes the conversation when its first question arrives. */
  open(botUid: string, now = Date.now()): void {
    if (this.exists) return;
    this.#state.conversations.set(this.#key, {
      conversation_id: this.#id,
      chat_bot_uid: botUid,
      title: "",
      is_favorite: false,
      createdAt: now,
      itemCount: 0,
      lastItemAt: now,
    });
  }

  change(changes: Partial<Conversation>): void {
    this.#state.conversations.set(this.#key, { ...this.record, ...changes });
  }

  delete(): void {
    for (const [key] of this.#state.items.entries(`${this.#key}/`)) this.#state.items.delete(key);
    this.#state.conversations.delete(this.#key);
  }

  /** Oldest first. */
  get items(): ChatItem[] {
    return this.#state.items.entries(`${this.#key}/`).map(([, item]) => item);
  }

  item(id = ""): ChatItem | undefined {
    return this.#state.items.get(`${this.#key}/${id}`);
  }

  /**
   * Adds an item under the id that was sent. One that is known stays as it is: clients send earlier items again, with
   * less in them. No two items have the same time, since clients order them by it.
   */
  add(
    item: Pick<ChatItem, "item_id" | "item_type" | "parent_item_id" | "data">,
    now = this.#state.nextMoment(),
  ): ChatItem {
    const known = this.item(item.item_id);
    if (known) return known;
    const { itemCount, lastItemAt } = this.record;
    const at = Math.max(now, lastItemAt + 1);
    this.change({ itemCount: itemCount + 1, lastItemId: item.item_id, lastItemAt: at });
    return this.#state.items.set(`${this.#key}/${item.item_id}`, {
      ...item,
      conversation_id: this.#id,
      created_at: new Date(at).toISOString(),
      id: at,
      seq: itemCount + 1,
      summary: "",
      user_id: this.#user.id,
    });
  }

  /** Deletes an item and the further messages that it runs on in. */
  deleteWithParts(itemId: string): void {
    for (const { item_id } of this.items) {
      if (item_id === itemId || item_id.startsWith(`${itemId}-`)) this.#state.items.delete(`${this.#key}/${item_id}`);
    }
  }

  changeData(itemId: string, data: ChatItem["data"]): void {
    const item = this.item(itemId);
    if (item) this.#state.items.set(`${this.#key}/${itemId}`, { ...item, data });
  }
}

/** The latest first. */
export function conversationsOf(state: State, user: User): UserConversation[] {
  return state.conversations
    .entries(`${user.uid}/`)
    .sort(([, a], [, b]) => b.lastItemAt - a.lastItemAt)
    .map(([, { conversation_id }]) => new UserConversation(state, user, conversation_id));
}
