import { ChatItemCmdItemType } from "../../foundation/enumerations";
import { integer, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";
import { isoTime } from "./isoTime";
import { jsonObject } from "./jsonObject";

/** A message as the service knows it. `ChatItemData` reads its data. */
export const ChatItem = record("ChatItem", {
  conversationId: optional(text),
  createdAt: optional(isoTime),
  data: optional(jsonObject),
  highlightContent: optional(text),
  id: optional(integer),
  itemId: optional(text),
  itemType: optional(openEnum(ChatItemCmdItemType)),
  parentItemId: optional(text),
  seq: optional(integer),
  summary: optional(text),
  userId: optional(integer),
});
export type ChatItem = RecordOf<typeof ChatItem>;

/** The service writes the parent of some items into their data. */
export function parentItemIdOf(item: ChatItem | undefined): string | undefined {
  const { parent_item_id: parentItemId } = item?.data ?? {};
  return typeof parentItemId === "string" ? parentItemId : item?.parentItemId;
}
