import { flag, list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";

export const ModelCapabilityEnum = {
  jsonFormat: "json_format",
  memory: "memory",
  readImage: "read_image",
  readVideo: "read_video",
  toolChoice: "tool_choice",
  tools: "tools",
} as const;

export const ModelLevelEnum = { advanced: "advanced", basic: "basic" } as const;

/** A model's badge: the service's own ones are "in-house". */
export const ModelTagEnum = { inHouse: "in-house" } as const;

/** A model that can answer in a chat. Its key tells it from the others. */
export const ModelInfo = record("ModelInfo", {
  capabilities: list(openEnum(ModelCapabilityEnum)),
  description: text,
  iconUrl: text,
  key: text,
  level: optional(openEnum(ModelLevelEnum)),
  name: text,
  recommend: optional(flag),
  shortName: text,
  tag: optional(openEnum(ModelTagEnum)),
  usageModule: optional(text),
  /** The name by which a chat request asks for it. */
  useModel: text,
});
export type ModelInfo = RecordOf<typeof ModelInfo>;

/** Only such a model can work with a knowledge source or with skills. */
export function hasToolsCapability({ capabilities }: ModelInfo): boolean {
  return capabilities.includes(ModelCapabilityEnum.tools);
}
