import type { AtBotInfo } from "../../data/records/AtBotInfo";
import type { KnowledgeSource } from "../../data/records/KnowledgeSource";
import type { SentSkill } from "../../data/records/skillCard";

/** How something is to be answered. What isn't named follows from the chat's bot. */
export interface ReplyOptions {
  /** The bot that answers in place of the chat's own. */
  readonly atBot?: AtBotInfo;
  /** The key of the chosen model. */
  readonly chatModel?: string;
  /** The name by which the service knows the model. */
  readonly useModel?: string;
  readonly knowledgeSource?: KnowledgeSource["key"];
  /** Whether the service may search the web for the answer, or must. */
  readonly webSearch?: "off" | "on" | "forced";
  /** What the answer is to make. */
  readonly skill?: SentSkill | undefined;
}
