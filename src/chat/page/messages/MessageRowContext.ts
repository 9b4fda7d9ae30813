import { createContext, use } from "react";
import type { ChatBot } from "../../../data/records/ChatBot";
import type { ChatViewModel } from "../../ChatViewModel";
import type { StickyBottom } from "./StickyBottom";

/** All that a message's row knows of its surroundings. */
export interface MessageRowContext {
  /** Who answers, unless a message names another bot. */
  readonly bot: Pick<ChatBot, "uid" | "name" | "logoUrl">;
  /** The conversation is about a document. */
  readonly isFileConversation: boolean;
  /** The messages are to be passed on: thoughts begin folded, and a tap chooses the message. */
  readonly isShared?: boolean;
  /** The open chat and what scrolls its list. Without them the same messages are only read, and nothing can be tapped. */
  readonly live?: { readonly chat: ChatViewModel; readonly stickyBottom: StickyBottom };
}

const readOnly: MessageRowContext = { bot: { uid: "", name: "" }, isFileConversation: false };

export const CurrentMessageRowContext = createContext(readOnly);

export function useMessageRowContext(): MessageRowContext {
  return use(CurrentMessageRowContext);
}
