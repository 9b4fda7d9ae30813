/*
 * Makes the text messages that the device adds to a conversation itself: the user's question and
 * the bot's opening. Both build a chat item with a fresh id first and then wrap it into message
 * data that keeps the item as co. The opening hangs under the root, while a question needs the id
 * of an existing parent from its caller.
 */
import type { TextMessageData } from "../data/records/MessageContent";
import { textMessageDataInit } from "../data/records/messageDataInit";
import { ChatItemCmdItemType, MessageSender } from "../foundation/enumerations";
import { rootId } from "./messageTree";
import { newChatItem } from "./newChatItem";
import { newId } from "./newId";

interface NewQuestion {
  readonly message: string;
  readonly conversationId: string;
  readonly parentItemId: string;
  readonly userId?: number;
}

/**
 * The text goes into the item's data and into the message, and both must stay the same. Without a
 * userId the item gets 0.
 */
export function newQuestion({ message, conversationId, parentItemId, userId }: NewQuestion): TextMessageData {
  const data = { content: message, type: "text" };
  const itemType = ChatItemCmdItemType.question;
  const co = newChatItem({ conversationId, itemId: newId("item"), itemType, parentItemId, data, userId });
  return textMessageDataInit({ sender: MessageSender.user, message, co });
}

/** What the bot says before the first question, even if that is nothing: every conversation hangs under it. */
export function newOpeningMessage(conversationId: string, message = ""): TextMessageData {
  const data = { type: "text", content: message };
  const itemType = ChatItemCmdItemType.reply;
  // With rootId as its parent, linkMessages hangs this message directly under the root.
  const co = newChatItem({ conversationId, itemId: newId("item"), itemType, parentItemId: rootId, data });
  return textMessageDataInit({ sender: MessageSender.bot, message, co });
}
