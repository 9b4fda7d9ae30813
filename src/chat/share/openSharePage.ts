import type { ConversationEntity } from "../../data/tables/coreTables";
import { pages } from "../../ui/pages/pages";
import type { ChatViewModel } from "../ChatViewModel";

/** Lets the user choose messages and pass them on. Without a last message the conversation's newest branch shows. */
export function openSharePage(conversation: ConversationEntity, lastId?: string): void {
  void pages.push("/home/conversation/share", { conversation, lastId });
}

export function shareConversation({ conversation, messageList }: ChatViewModel): void {
  openSharePage(conversation, messageList.shownIds.at(-1));
}
