import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";

/** What the user hands over for a question. */
export interface ChatInput {
  readonly text: string;
}

/** What a chat is opened with. */
export interface ChatRouteArgs {
  readonly conversation: ConversationEntity;
  /** Saves the look-up of the conversation's bot. */
  readonly bot?: ChatBot;
  /** Is sent as soon as the chat is there. */
  readonly initialInput?: ChatInput;
  readonly showKeyboard?: boolean;
}

declare module "../ui/pages/routes" {
  interface Routes {
    "/chat": { memory: ChatRouteArgs };
  }
}
