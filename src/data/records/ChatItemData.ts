/*
 * Turns the JSON content of a chat item into a typed value and back. The main record hands its
 * nested parts to smaller codecs, among them one for the answers of compared bots. Two helpers
 * even out the shapes: suggestions may come as strings or objects, and some values sit one level
 * down in an object. Unset fields are written as null.
 */
import { ChatItemDataType } from "../../foundation/enumerations";
import {
  type Codec,
  closedEnum,
  flag,
  isObject,
  list,
  optional,
  type RecordOf,
  record,
  text,
} from "../../foundation/record";
import { AgentStatusItem } from "./AgentStatusItem";
import { AtBotInfo } from "./AtBotInfo";
import { CustomBot } from "./CustomBot";
import { FileInfo } from "./FileInfo";
import { jsonObject } from "./jsonObject";
import { MessageSource } from "./MessageSource";
import { SkillCardName } from "./skillCard";
import { VideoHighlight } from "./VideoHighlight";

/**
 * `atBotInfo` is a whole `CustomBot` and isn't optional, so an entry without it fails, and the
 * list that holds the entry fails with it.
 */
const CompareBotFields = record(
  "CompareBotData",
  {
    conversationId: text,
    data: record(
      "CompareBotContentData",
      {
        content: text,
        atBotInfo: CustomBot,
        fromTaskType: optional(text),
        manualWebSearchEnabled: optional(flag),
        questionId: optional(text),
        type: optional(text),
        useModel: optional(text),
        errorMsg: optional(text),
      },
      { emptyFields: "null" },
    ),
    itemId: text,
    itemType: text,
    parentItemId: text,
    summary: optional(text),
  },
  { emptyFields: "null" },
);

/** One bot's answer among those compared. */
export interface CompareBotData extends RecordOf<typeof CompareBotFields> {
  /** It is being written. That isn't stored. */
  readonly generating?: boolean;
}
export const CompareBotData: Codec<CompareBotData> = CompareBotFields;

/**
 * Accepts `{ "text": "More?" }` as well as `"More?"`, and writes both back as the bare string.
 * Anything else reads as an empty string.
 */
const suggestion: Codec<string> = {
  read: (json) => (isObject(json) ? text.read(json.text) : typeof json === "string" ? json : ""),
  write: (value) => value,
};

const suggestions: Codec<readonly string[] | undefined> = {
  read(json) {
    const found = list(suggestion).read(json);
    // An empty list counts as no suggestions, so it is written back as null, not as `[]`.
    return found.length ? found : undefined;
  },
  write: (value) => value,
};

/** A value that stands in an object of its own. */
const within = <T>(key: string, codec: Codec<T>): Codec<T> => ({
  read: (json) => codec.read(jsonObject.read(json)[key]),
  write: (value) => ({ [key]: codec.write(value) }),
});

/** The content of a `ChatItem`. */
export const ChatItemData = record(
  "ChatItemData",
  {
    content: text,
    type: closedEnum(ChatItemDataType, ChatItemDataType.unknown),
    sources: optional(list(MessageSource)),
    agentStatus: optional(list(AgentStatusItem)),
    suggestions: optional(suggestions),
    videoSummaryInfo: optional(within("highlights", optional(list(VideoHighlight)))),
    imgUrl: optional(text),
    useModel: optional(text),
    fileInfo: optional(FileInfo),
    fileInfos: optional(list(FileInfo)),
    atBotInfo: optional(AtBotInfo),
    questionId: optional(text),
    comparePayload: optional(list(CompareBotData)),
    chatModel: optional(text),
    skillCardInfo: optional(within("skill_type", SkillCardName)),
    quoteContent: optional(text),
  },
  { emptyFields: "null" },
);
export type ChatItemData = RecordOf<typeof ChatItemData>;
