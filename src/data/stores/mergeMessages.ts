import { ChatItemDataType, MessageType } from "../../foundation/enumerations";
import { withKeptThinkingTime } from "../records/agentSteps";
import { parentItemIdOf } from "../records/ChatItem";
import type { MessageContent, MessageData, TextMessageData } from "../records/MessageContent";
import { OwnErrorCode } from "../records/MessageError";
import { agentStatusList } from "../records/messageParts";
import type { MessageEntity } from "../tables/coreTables";

/** The picture bot's own conversation. */
export const artistConversationId = "conv:artist";

export interface ReceivedMessage extends Pick<MessageEntity, "msgUid" | "sender" | "receiver" | "talker"> {
  readonly timeStampMs: number;
  readonly type: number;
  readonly content: MessageData;
  readonly extra: string | undefined;
}

interface Merging {
  /** The conversation as the device has it. */
  readonly stored: readonly MessageEntity[];
  /** The conversation as the service has it. */
  readonly received: readonly ReceivedMessage[];
  /** The messages that the device had when it asked. */
  readonly knownAtRequest: ReadonlySet<string>;
  /** Whether messages go that the service no longer has, unless others that stay hang under them. */
  readonly replaceAll: boolean;
}

/**
 * Makes one conversation of both: the service's messages in their order, each one that only the device has behind the
 * message that it followed before, and at the end what was stored while the service answered.
 */
export function mergeMessages(merging: Merging): (MessageEntity | ReceivedMessage)[] {
  const { stored, knownAtRequest, replaceAll } = merging;
  const latest = stored.filter(({ msgUid }) => !knownAtRequest.has(msgUid));
  const latestUids = new Set(latest.map(({ msgUid }) => msgUid));
  const received = merging.received.filter(({ msgUid }) => !latestUids.has(msgUid));
  const receivedUids = new Set(received.map(({ msgUid }) => msgUid));
  const storedByUid = new Map(stored.map((row) => [row.msgUid, row]));
  const needed = uidsAbove([...received, ...stored.filter((row) => !isKnownToService(row))], storedByUid);

  const followers = new Map<string | undefined, MessageEntity[]>();
  const followersOf = (msgUid?: string) => followers.get(msgUid) ?? [];
  let former: string | undefined;
  for (const row of stored.filter(({ msgUid }) => knownAtRequest.has(msgUid))) {
    if (receivedUids.has(row.msgUid)) former = row.msgUid;
    else if (!replaceAll || !isKnownToService(row) || needed.has(row.msgUid)) {
      followers.set(former, [...followersOf(former), row]);
    }
  }

  const merged = received.flatMap((row) => [
    mergeMessage(storedByUid.get(row.msgUid), row),
    ...followersOf(row.msgUid),
  ]);
  return [...followersOf(), ...merged, ...latest];
}

/** All that these hang under: where somebody goes on after another device has deleted the chat, it stays readable. */
function uidsAbove(
  messages: readonly { readonly content: MessageContent }[],
  storedByUid: ReadonlyMap<string, MessageEntity>,
): ReadonlySet<string> {
  const parentOf = (content?: MessageContent) => (content && "co" in content ? parentItemIdOf(content.co) : undefined);
  const uids = new Set<string>();
  for (const { content } of messages) {
    for (let uid = parentOf(content); uid && !uids.has(uid); uid = parentOf(storedByUid.get(uid)?.content)) {
      uids.add(uid);
    }
  }
  return uids;
}

/**
 * The service numbers its items. Those made on the device have an item id, but no number yet. What comes from the picture
 * bot's list is no item.
 */
function isKnownToService({ content, talker }: MessageEntity): boolean {
  if (content.type === MessageType.unknown || !content.co) return talker === artistConversationId;
  return (content.co.id ?? -1) >= 0 || !content.co.itemId;
}

/** Of a reply that was cut off the device can have more than the service, and it knows why it ended. */
function deviceHasMore(stored: TextMessageData, received: TextMessageData): boolean {
  // The service may keep the error in place of the text that came before it.
  if (received.co?.data?.type === ChatItemDataType.error) return stored.error !== undefined;
  return stored.message.length > received.message.length && stored.message.startsWith(received.message);
}

function mergeMessage(stored: MessageEntity | undefined, received: ReceivedMessage): MessageEntity | ReceivedMessage {
  if (!stored || stored.content.type === MessageType.unknown) return received;
  const { content } = received;
  const isText = stored.content.type === MessageType.qaText && content.type === MessageType.qaText;
  if (isText && deviceHasMore(stored.content, content)) {
    return { ...stored, content: { ...stored.content, co: content.co } };
  }
  const { error, localCreateAt } = stored.content;
  // The service doesn't know of a stop. Where it has a text, that arrived whole, even if the end mark was lost.
  const isUnfinished = error?.code === OwnErrorCode.stopped || (isText && content.message === "");
  return {
    ...stored,
    type: received.type,
    content: {
      ...content,
      ...(isText &&
        content.agentStatuses && {
          agentStatuses: withKeptThinkingTime(content.agentStatuses, agentStatusList(stored.content)),
        }),
      localCreateAt,
      error: isUnfinished ? error : content.error,
    } as MessageData,
    extra: received.extra,
  };
}
