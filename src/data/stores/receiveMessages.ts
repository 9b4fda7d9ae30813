/*
 * Fetches a conversation from the service and turns it into messages that mergeMessages can join
 * with the stored ones. An ordinary chat is listed page by page, sorted by creation time and
 * converted item by item; the picture bot's conversation is built from its task list instead. Both
 * ways report whether the result is complete, and give undefined rather than an empty list when
 * the service returns no data.
 */
import { currentAccount } from "../../foundation/account";
import { AppBotUid, ChatItemDataType, MessageSender, MessageType } from "../../foundation/enumerations";
import { logError } from "../../foundation/log/logger";
import type { ArtistImageTask } from "../records/ArtistImageTask";
import type { ChatItem } from "../records/ChatItem";
import { MessageError, OwnErrorCode } from "../records/MessageError";
import { messageDataInit, textMessageDataInit } from "../records/messageDataInit";
import { getArtistItems } from "../requests/getArtistItems";
import { getChatItemList } from "../requests/getChatItemList";
import { listAll } from "../requests/listAll";
import { artistConversationId, type ReceivedMessage } from "./mergeMessages";
import { messageFromChatItem } from "./messageFromChatItem";

interface ReceivedConversation {
  /** As the service has them, the oldest first. */
  readonly received: readonly ReceivedMessage[];
  /** All of them could be read. */
  readonly isWhole: boolean;
}

/** Returns undefined when a conversation's messages can't be had. */
export async function receiveMessages(conversationId: string): Promise<ReceivedConversation | undefined> {
  if (conversationId === artistConversationId) return receiveArtistMessages();
  const list = await listAll(
    async (offset) => {
      // The offset moves on from page to page, so a chat longer than the limit is still read to
      // its end.
      const { data } = await getChatItemList({ conversationId, limit: 9999, offset });
      if (!data) return undefined;
      // On the first page a missing list means failure and gives undefined. On a later page it
      // means that nothing is left, and an empty page ends the listing.
      const { itemList: items = offset > 0 ? [] : undefined, ...page } = data.chatItemList; // no chat is without any
      return items && { ...page, items };
    },
    ({ itemId }) => itemId,
  );
  if (!list) return undefined;
  // Items without a creation time count as 0 and come first.
  const items = list.items.toSorted((left, right) => (left.createdAt ?? 0) - (right.createdAt ?? 0));
  // Read once, so that each message gets this moment plus its place: with 1000, three items get
  // 1000, 1001 and 1002. The time stamps thus keep the sorted order even where creation times are
  // equal.
  const now = Date.now();
  const received = items.flatMap((item, index) => {
    try {
      return [receivedMessage(item, conversationId, now + index)];
    } catch (error) {
      // An unreadable item costs only itself. It leaves the list shorter than items, which makes
      // isWhole false below.
      logError("conversation", `load remote messages, parse error ${item.itemId}`, error);
      return [];
    }
  });
  return { received, isWhole: list.isWhole && received.length === items.length };
}

function receivedMessage(item: ChatItem, talker: string, timeStampMs: number): ReceivedMessage {
  // The 0 stands before the spread, so a number that the item brings replaces it.
  const content = messageFromChatItem({ id: 0, ...item }); // without a number it would seem to be the device's own
  // The service hands over a failed reply as an item whose content is the error text. That text
  // also goes into extra, as JSON under the code keptByService.
  const failed = item.data?.type === ChatItemDataType.error;
  const { uid } = currentAccount.value;
  const fromUser = content.sender === MessageSender.user;
  return {
    msgUid: item.itemId ?? crypto.randomUUID(),
    sender: fromUser ? uid : talker,
    receiver: fromUser ? talker : uid,
    talker,
    timeStampMs,
    type: content.type,
    content,
    extra: failed
      ? JSON.stringify(MessageError.write({ code: OwnErrorCode.keptByService, msg: String(item.data?.content) }))
      : undefined,
  };
}

/** The picture bot keeps a list of its tasks. Each is a question and an answer. */
async function receiveArtistMessages(): Promise<ReceivedConversation | undefined> {
  const { data } = await getArtistItems({ limit: 9999, botUid: AppBotUid.artist });
  if (!data?.items) return undefined;
  const { items, sentCount, hasNext } = data;
  const tasks = items.toSorted((left, right) => left.createdAt - right.createdAt);
  // Completeness is counted in tasks, before each becomes two messages: 3 tasks with a sentCount
  // of 3 and no next page are whole, and give 6 messages.
  return { received: tasks.flatMap(artistMessages), isWhole: tasks.length === sentCount && !hasNext };
}

/**
 * Both ids derive from the task's uid, so another load yields the same ids and finds the stored
 * rows again. The answer is dated one millisecond after the question, such as 5000 and 5001, to
 * stay behind it when sorted by time.
 */
function artistMessages(task: ArtistImageTask): ReceivedMessage[] {
  const { uid } = currentAccount.value;
  const question = textMessageDataInit({ sender: MessageSender.user, message: task.data.originInput });
  const answer = { ...messageDataInit(MessageType.qaPhoto, { sender: MessageSender.bot }), object: task };
  const shared = { talker: artistConversationId, extra: undefined };
  return [
    {
      ...shared,
      msgUid: `${task.uid}-prompt`,
      sender: uid,
      receiver: AppBotUid.artist,
      timeStampMs: task.createdAt,
      type: question.type,
      content: question,
    },
    {
      ...shared,
      msgUid: task.uid,
      sender: AppBotUid.artist,
      receiver: uid,
      timeStampMs: task.createdAt + 1,
      type: answer.type,
      content: answer,
    },
  ];
}
