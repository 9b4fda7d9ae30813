import type { ChatBot } from "../../data/records/ChatBot";

/** Bots that stand together in a list. */
export interface BotSection {
  readonly title?: string;
  readonly bots: readonly ChatBot[];
  /** Each bot shows its description, too, not only its name. */
  readonly isDetailed?: boolean;
  /** What a swipe offers: the star, or the actions for the user's own bots. */
  readonly swipe?: "favorite" | "own";
}
