import { MessageSender, MessageType, SkillCardType } from "../../foundation/enumerations";
import {
  type Codec,
  closedEnum,
  flag,
  integer,
  list,
  optional,
  RecordError,
  type RecordOf,
  record,
  text,
  withDefault,
} from "../../foundation/record";
import { AgentStatusItem } from "./AgentStatusItem";
import { ArtistImageTask } from "./ArtistImageTask";
import { AtBotInfo } from "./AtBotInfo";
import { ChatItem } from "./ChatItem";
import { ChatItemData } from "./ChatItemData";
import { FileInfo } from "./FileInfo";
import { jsonObject } from "./jsonObject";
import { MessageError } from "./MessageError";
import { MessageSource } from "./MessageSource";
import { VideoHighlight } from "./VideoHighlight";
import { WebPageInfo } from "./WebPageInfo";

const only = <Type extends MessageType>(type: Type): Codec<Type> => ({ read: () => type, write: () => type });

const shared = {
  fallbackMsg: optional(text),
  sender: closedEnum(MessageSender),
  partial: flag,
  atBotInfo: optional(AtBotInfo),
  /** In milliseconds. */
  localCreateAt: integer,
  error: optional(MessageError),
  chatModel: optional(text),
  /** The service's item of this message. */
  co: optional(ChatItem),
};

const TextMessageData = record(
  "TextMessageData",
  {
    type: only(MessageType.qaText),
    ...shared,
    partial: withDefault(flag, false),
    message: text,
    quoteContent: optional(text),
    skillCardType: optional(closedEnum(SkillCardType)),
    /** The one step that older messages keep. `agentStatusList` gives the steps of all. */
    agentStatus: optional(AgentStatusItem),
    agentStatuses: optional(list(AgentStatusItem)),
    sources: optional(list(MessageSource)),
    suggestions: optional(list(text)),
    useModel: optional(text),
    isLocalHintMessage: flag,
    isVideoSummary: optional(flag),
    highlights: optional(list(VideoHighlight)),
    isReadEnhance: optional(flag),
    exampleSlug: optional(text),
  },
  { emptyFields: "null" },
);
export type TextMessageData = RecordOf<typeof TextMessageData>;

/** A question with files or a web page. */
const AttachmentMessageData = record(
  "AttachmentMessageData",
  {
    type: only(MessageType.qaFileText),
    ...shared,
    message: text,
    webPageInfo: optional(WebPageInfo),
    fileInfos: list(FileInfo),
  },
  { emptyFields: "null" },
);
export type AttachmentMessageData = RecordOf<typeof AttachmentMessageData>;

/** The picture that a request made, or the place where it will appear. */
const ImageMessageData = record("ImageMessageData", {
  type: only(MessageType.qaImageResp),
  ...shared,
  imageUrl: text,
  message: text,
  pending: flag,
  pendingMessage: optional(text),
  imageTaskId: optional(text),
  /** What draws another picture for this place, which the present one keeps until then. */
  nextTaskId: optional(text),
});
export type ImageMessageData = RecordOf<typeof ImageMessageData>;

/** The picture bot's answer. */
const ObjectMessageData = record(
  "ObjectMessageData",
  { type: only(MessageType.qaPhoto), ...shared, object: optional(ArtistImageTask) },
  { emptyFields: "null" },
);
export type ObjectMessageData = RecordOf<typeof ObjectMessageData>;

const CompareMessageFields = record(
  "CompareMessageData",
  { type: only(MessageType.compare), ...shared, co: ChatItem },
  { emptyFields: "null" },
);

/** The answers of several bots to one question. They are stored as the data of the service's item. */
export interface CompareMessageData extends RecordOf<typeof CompareMessageFields> {
  readonly content: ChatItemData;
}

const CompareMessageData: Codec<CompareMessageData> = {
  read(json) {
    const fields = CompareMessageFields.read(json);
    return { ...fields, content: ChatItemData.read(fields.co.data ?? {}) };
  },
  write: ({ content, ...fields }) =>
    CompareMessageFields.write({
      ...fields,
      co: { ...fields.co, data: jsonObject.read(ChatItemData.write(content)) },
    }),
};

/** A message of a kind that this version doesn't show. It is kept as it was stored. */
export interface OtherMessageContent {
  readonly type: typeof MessageType.unknown;
  /** A text to show in its place. */
  readonly fallbackMsg?: string;
  readonly stored: string;
}

export type MessageData =
  TextMessageData | AttachmentMessageData | ImageMessageData | ObjectMessageData | CompareMessageData;

/** What a message says. Its type tells which record it is. */
export type MessageContent = MessageData | OtherMessageContent;

const kinds: Readonly<Partial<Record<number, Codec<MessageData>>>> = {
  [MessageType.qaText]: TextMessageData,
  [MessageType.skillCard]: TextMessageData,
  [MessageType.qaPhoto]: ObjectMessageData,
  [MessageType.qaImageResp]: ImageMessageData,
  [MessageType.qaFileText]: AttachmentMessageData,
  [MessageType.compare]: CompareMessageData,
};

export function messageContentFromJson(json: unknown): MessageContent {
  const fields = jsonObject.read(json);
  if (!Number.isInteger(fields.type)) throw new RecordError("MessageContent.type: expected an integer");
  const kind = kinds[fields.type as number];
  // Older messages hold a single file.
  if (kind) return kind.read({ ...fields, file_infos: fields.file_infos ?? [fields.file_info] });
  const fallbackMsg = optional(text).read(fields.fallback_msg);
  return { type: MessageType.unknown, fallbackMsg, stored: JSON.stringify(json) };
}

/** The text that the database keeps. */
export function storedMessageContent(content: MessageContent): string {
  return content.type === MessageType.unknown ? content.stored : JSON.stringify(kinds[content.type]!.write(content));
}
