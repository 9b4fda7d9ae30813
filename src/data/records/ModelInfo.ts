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
export const ModelTagEnum = { free: "free", inHouse: "in-house" } as const;

/** The names by which requests ask for a model. */
export const UseModelTypeEnum = {
  claude2: "claude-2",
  claude3: "claude-3",
  claude3Haiku: "claude-3-haiku",
  claude3_5Haiku: "claude-3.5-haiku",
  claude3_5Sonnet: "claude-3.5-sonnet",
  claude3_7Sonnet: "claude-3.7-sonnet",
  claude3_7SonnetThinking: "claude-3.7-sonnet-thinking",
  codellama: "codellama",
  deepclaude: "deepclaude",
  deepseekChat: "deepseek-chat",
  deepseekReasoner: "deepseek-reasoner",
  gemini2_0: "gemini-2.0",
  gemini2_0FlashThink: "gemini-2.0-flash-think",
  gemini2_0Pro: "gemini-2.0-pro",
  geminiPro: "gemini-pro",
  gpt3_5: "gpt-3.5",
  gpt4: "gpt-4",
  gpt4o: "gpt-4o",
  gpt4oMini: "gpt-4o-mini",
  gpt4v: "gpt-4v",
  grokBeta: "grok-beta",
  llama2: "llama-2",
  llama2_70b: "llama-2-70b",
  llama3_70b: "llama-3-70b",
  llama3_8b: "llama-3-8b",
  llama3_1_405b: "llama-3.1-405b",
  llama3_3_70b: "llama-3.3-70b",
  mistral7b: "mistral-7b",
  openaiO1Mini: "openai-o-1-mini",
  openaiO1: "openai-o1",
  openaiO1Preview: "openai-o1-preview",
  other: "other",
  sonar: "sonar",
  sonarReasoningPro: "sonar-reasoning-pro",
} as const;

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
  useModel: openEnum(UseModelTypeEnum),
});
export type ModelInfo = RecordOf<typeof ModelInfo>;

/** Only such a model can work with a knowledge source or with skills. */
export function hasToolsCapability({ capabilities }: ModelInfo): boolean {
  return capabilities.includes(ModelCapabilityEnum.tools);
}
