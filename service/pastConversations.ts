/*
 * Writes a finished conversation into the state, as if it had been held earlier: two items,
 * question and reply, and the conversation's own record. All keys start with the user's uid, so
 * users can have conversations with the same id.
 */
import type { State, User } from "./State";

/** An earlier conversation: what was asked last, and the answer. */
export interface PastConversation {
  readonly id: string;
  readonly title: string;
  /** When it was used last, in ms since the epoch. */
  readonly at: number;
  readonly botUid?: string;
  readonly isFavorite?: boolean;
  readonly question?: string;
  readonly answer?: string;
}

export function addPastConversation(state: State, user: User, past: PastConversation): void {
  // The defaults apply to undefined only. Without a question the title serves as one.
  const { id, title, at, botUid = "tessor", isFavorite = false, question = title, answer = "" } = past;
  const key = `${user.uid}/${id}`;
  const items = [
    { item_id: `${id}-question`, item_type: "question", parent_item_id: "_root_", content: question, time: at - 1 },
    { item_id: `${id}-reply`, item_type: "reply", parent_item_id: `${id}-question`, content: answer, time: at },
  ];
  // The time also becomes the item's id, so the two must differ: with at = 1000 the question gets
  // 999 and seq 1, the reply 1000 and seq 2.
  for (const [index, { content, time, ...item }] of items.entries()) {
    state.items.set(`${key}/${item.item_id}`, {
      ...item,
      conversation_id: id,
      created_at: new Date(time).toISOString(),
      data: { type: "text", content },
      id: time,
      seq: index + 1,
      summary: "",
      user_id: user.id,
    });
  }
  // These fields repeat what the items say, so count, last id and last time must change together
  // with them.
  state.conversations.set(key, {
    conversation_id: id,
    chat_bot_uid: botUid,
    title,
    is_favorite: isFavorite,
    createdAt: at - 1,
    itemCount: items.length,
    lastItemId: `${id}-reply`,
    lastItemAt: at,
  });
}
