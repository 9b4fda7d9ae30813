/*
 * Describes one step of a reply as nested records, from which both the reading of the JSON and the
 * TypeScript types follow. An item carries an icon and metadata, and the metadata can list
 * pictures. The inner records are constants that the outer ones use while the module loads, so
 * they must stay above them.
 */
import { AgentStatusType } from "../../foundation/enumerations";
import { closedEnum, integer, list, optional, type RecordOf, record, text } from "../../foundation/record";
import { jsonObject } from "./jsonObject";

const AgentStatusIcon = record(
  "AgentStatusIcon",
  { iconName: optional(text), url: optional(text) },
  { emptyFields: "null" },
);
export type AgentStatusIcon = RecordOf<typeof AgentStatusIcon>;

/**
 * Unlike the other records here, this one is declared without the emptyFields option.
 */
const AgentStatusImageInfo = record("AgentStatusImageInfo", {
  url: optional(text),
  thumbnailUrl: optional(text),
  imageSize: optional(text),
});
export type AgentStatusImageInfo = RecordOf<typeof AgentStatusImageInfo>;

/**
 * Every field is optional, so a step may carry any selection of them. The skill detail is taken as
 * a plain JSON object, so its inner fields aren't typed here.
 */
const AgentStatusMetadata = record(
  "AgentStatusMetadata",
  {
    toolName: optional(text),
    eventType: optional(text),
    callerType: optional(text),
    usageModel: optional(text),
    keyWord: optional(text),
    imageUrl: optional(text),
    thumbnailImageUrl: optional(text),
    imageSize: optional(text),
    imageId: optional(text),
    searchQuery: optional(text),
    question: optional(text),
    metaRenderType: optional(text),
    /** In seconds. */
    thinkingTime: optional(integer),
    updateMemorySummary: optional(text),
    invokeSkillDetail: optional(jsonObject),
    metaImageInfos: optional(list(AgentStatusImageInfo)),
    title: optional(text),
    description: optional(text),
    reasoningDetail: optional(text),
    reasoningProcess: optional(text),
    reasoningReflection: optional(text),
  },
  { emptyFields: "null" },
);
/**
 * Other modules get the inner records just as types. The item's record is the one they can read
 * with.
 */
export type AgentStatusMetadata = RecordOf<typeof AgentStatusMetadata>;

/** A step that the service takes for a reply. Steps with the same uid are one step on the screen. */
export const AgentStatusItem = record(
  "AgentStatusItem",
  {
    uid: optional(text),
    type: closedEnum(AgentStatusType, AgentStatusType.unknown),
    text: optional(text),
    icon: optional(AgentStatusIcon),
    metadata: optional(AgentStatusMetadata),
  },
  { emptyFields: "null" },
);
export type AgentStatusItem = RecordOf<typeof AgentStatusItem>;
