import type { ChatBot } from "../../data/records/ChatBot";

/** Bots that stand together in a list. */
export interface BotSection {
  readonly title?: string;
  readonly bots: readonly ChatBot[];
  /** Each bot stands there with its description, not with its name alone. */
  readonly isDetailed?: boolean;
  /** What a swipe offers: the star, or what one does with bots of one's own. */
  readonly swipe?: "favorite" | "own";
}
