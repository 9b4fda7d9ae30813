/*
 * Replaces a page's generated text by streaming a new one under the same parent. The list is split
 * where the old text starts: rows above it become the context, and the ids from there on are kept
 * for removal. The wrapped stream triggers that removal with its first usable words, so a request
 * that fails before then leaves the old text alone.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import type { MessageData } from "../../data/records/MessageContent";
import { ChatItemCmdItemType, ChatItemDataType } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import { readSetting } from "../../foundation/storage/readSetting";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { newMessage } from "../newMessage";
import type { OpenConversation } from "../OpenConversation";
import type { ChatStreamItem } from "./ChatStreamItem";
import { newOpening } from "./newOpening";
import { newTaskUid } from "./newTask";
import { postStream } from "./postStream";
import { ReadingReply } from "./ReadingReply";

/**
 * Has what the service wrote about a page written anew, in its place. The old text, in however many parts, goes when the
 * new one begins. If none comes it stays.
 */
export async function startReadingReply(conversation: OpenConversation, bot: ChatBot | undefined): Promise<void> {
  logInfo("message", "regenerateReadingEnhance");
  const { record, messageList } = conversation;
  const { shownItems } = messageList;
  // Further parts are marked `partial`, so the last row without the mark starts the text. With
  // rows question, text, part, part it is 1, and the last three rows get replaced.
  const start = shownItems.findLastIndex(({ data }) => !data?.partial);
  const above = shownItems[start - 1]?.data;
  // Where the text is the first row, nothing is above it, and a new opening serves as the parent.
  const opening = above ? [] : [newOpening(record.id, bot)];
  const parent = above ?? opening[0]!;
  const message = newMessage({
    conversationId: record.id,
    itemType: ChatItemCmdItemType.reply,
    parentItemId: parent.co?.itemId,
    data: {
      type: ChatItemDataType.readEnhance,
      content: "",
      at_bot_info: parent.co?.data?.at_bot_info,
      chat_model: parent.chatModel,
    },
    userId: parent.co?.userId,
  });
  const { chatItemStore } = services;
  // Collected before the new message joins the list, so that it can't be among the removed ones.
  const outdated = shownItems.slice(start).map(({ id }) => id);
  // A function, so the request goes out only when the reply calls it. Each call gets a stream with
  // its own `hasBegun`.
  const ask = () =>
    whenBegun(postStream("/task/stream_reading_reply", readingRequest(message)), () => {
      void chatItemStore.removeMessages(outdated);
    });
  // The old text is left out here, even while it is still shown.
  const before = [...dataOf(shownItems.slice(0, start)), ...opening];
  const reply = new ReadingReply(conversation, message, ask, { before: () => before, isAnother: true });
  await conversation.startReply(reply, [...opening, message]);
}

function readingRequest({ co }: MessageData): object {
  return {
    conversation_id: co?.conversationId ?? "",
    pre_parent_item_id: co?.parentItemId,
    pre_generated_reply_id: co?.itemId,
    language: readSetting("currentRespondLanguage"),
    task_id: newTaskUid(),
    parent_item_id: co?.parentItemId,
  };
}

/**
 * Rows without data drop out, as `flatMap` flattens the empty array to nothing.
 */
const dataOf = (rows: readonly MessageItemViewModel[]) => rows.flatMap(({ data }) => data ?? []);

/** The same stream, which tells of its first words. */
function whenBegun(stream: ChatStream<ChatStreamItem>, onBegun: () => void): ChatStream<ChatStreamItem> {
  return {
    cancel: stream.cancel,
    async *[Symbol.asyncIterator]() {
      let hasBegun = false;
      for await (const event of stream) {
        // Empty texts and errors don't count as a beginning. With the texts "", "Tea" and " is",
        // `onBegun` runs once, at "Tea", just before that event is passed on.
        if (!hasBegun && event.item?.text && !event.item.error) {
          hasBegun = true;
          onBegun();
        }
        yield event;
      }
    },
  };
}
