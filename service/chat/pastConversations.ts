/*
 * Stores a conversation of one question and one reply as if it had been held earlier. It is opened
 * first, then filled, and gets its title and favourite mark last.
 */
import type { State, User } from "../State";
import { UserConversation } from "./UserConversation";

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
  // The question falls back to the title, which therefore has to be unpacked before it.
  const { id, title, at, botUid = "tessor", isFavorite = false, question = title, answer = "" } = past;
  const conversation = new UserConversation(state, user, id);
  const [questionId, replyId] = [`${id}-question`, `${id}-reply`];
  const said = (content: string) => ({ type: "text", content });
  // Opening, question and reply are 1 ms apart and end exactly at the given time, which keeps them
  // in order.
  conversation.open(botUid, at - 2);
  conversation.add(
    { item_id: questionId, item_type: "question", parent_item_id: "_root_", data: said(question) },
    at - 1,
  );
  conversation.add({ item_id: replyId, item_type: "reply", parent_item_id: questionId, data: said(answer) }, at);
  conversation.change({ title, is_favorite: isFavorite });
}
