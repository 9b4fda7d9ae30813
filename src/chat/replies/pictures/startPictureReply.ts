import type { ChatItem } from "../../../data/records/ChatItem";
import type { ObjectMessageData } from "../../../data/records/MessageContent";
import { OwnErrorCode } from "../../../data/records/MessageError";
import { messageDataInit } from "../../../data/records/messageDataInit";
import { ChatItemCmdItemType, ChatItemDataType, MessageSender, MessageType } from "../../../foundation/enumerations";
import { rootId } from "../../messageTree";
import { newMessage } from "../../newMessage";
import type { OpenConversation } from "../../OpenConversation";
import { newTaskUid } from "../newTask";
import { PictureReply } from "./PictureReply";

/**
 * Has the picture bot draw what the words say. Question and answer have the ids that they get from the service's list,
 * too, so that each is there once.
 */
export async function startPictureReply(conversation: OpenConversation, words: string): Promise<void> {
  const { record, messageList } = conversation;
  const prompt = words.trim();
  const taskUid = newTaskUid();
  const questionId = `${taskUid}-prompt`;
  const question = newMessage({
    conversationId: record.id,
    itemId: questionId,
    itemType: ChatItemCmdItemType.question,
    parentItemId: messageList.shownItems.at(-1)?.id ?? rootId,
    data: { type: ChatItemDataType.text, content: prompt },
  });
  const co = answerItem(record.id, taskUid, questionId);
  const answer: ObjectMessageData = messageDataInit(MessageType.qaPhoto, { sender: MessageSender.bot, co });
  const reply = new PictureReply(conversation, answer, taskUid, prompt);
  await conversation.startReply(reply, [question, answer], { updatedAtMs: Date.now(), digest: prompt });
}

/** A message is stored under its item's id. */
function answerItem(conversationId: string, itemId: string, parentItemId?: string): ChatItem | undefined {
  const data = { type: ChatItemDataType.text, content: "" };
  return newMessage({ conversationId, itemId, itemType: ChatItemCmdItemType.reply, parentItemId, data }).co;
}

/** The chat was left, or the app ended, while the bot was drawing: its pictures are still wanted. */
export async function resumePictureReply(conversation: OpenConversation): Promise<void> {
  const last = conversation.messageList.shownItems.at(-1);
  if (conversation.isGenerating || last?.data?.type !== MessageType.qaPhoto) return;
  const { object, error, ...message } = last.data;
  const isAbandoned = error === undefined || error.code === OwnErrorCode.abandoned;
  if (!isAbandoned || object?.result.images !== undefined || object?.status === "failed") return;
  // What comes from the service's list names no item.
  const { co = answerItem(conversation.record.id, last.id) } = message;
  const answer = { ...message, co };
  const reply = new PictureReply(conversation, answer, last.id);
  await conversation.startReply(reply, [answer]);
}
