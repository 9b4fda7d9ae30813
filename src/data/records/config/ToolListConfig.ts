/*
 * Describes two optional lists of tools that share one entry shape, in which every field is
 * optional.
 */
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { list, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";

/**
 * Lists just the tag the app knows. `openEnum` lets others through, so a tool tagged "recommend"
 * and "seasonal" keeps both.
 */
export const PopularToolTagEnum = { recommend: "recommend" } as const;

export const ToolEntry = record("ToolEntry", {
  icon: optional(text),
  iconDark: optional(text),
  jumpLink: optional(text),
  jumpType: optional(openEnum(JumpTypeEnum)),
  key: optional(text),
  tag: optional(list(openEnum(PopularToolTagEnum))),
  title: optional(text),
});
export type ToolEntry = RecordOf<typeof ToolEntry>;

export const ToolListConfig = record("ToolListConfig", {
  imageToolList: optional(list(ToolEntry)),
  popularToolList: optional(list(ToolEntry)),
});
export type ToolListConfig = RecordOf<typeof ToolListConfig>;
