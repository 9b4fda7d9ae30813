import { services } from "../foundation/services";
import { pages } from "../ui/pages/pages";
import type { PageHandle } from "../ui/pages/StackEntry";
import type { ChatViewModel } from "./ChatViewModel";

const path = "/home/conversation/history";

/** Lets the user choose among the conversations with the chat's bot. */
export function openConversationHistory({ botUid, conversation }: ChatViewModel): void {
  void pages.push(path, { botUid, currentConversationId: conversation.id });
}

/**
 * What the user chooses there takes the place of the present conversation. The chat listens for it, because after a
 * reload nobody waits for the other page's answer.
 */
export function takeChosenConversation(chat: ChatViewModel, page: PageHandle): void {
  const { conversationRepository } = services;
  const stopObserving = pages.observe(async ({ event, page: closed, previous }) => {
    if (event !== "pop" || previous !== page || closed.path !== path) return;
    const id = await closed.result;
    if (typeof id !== "string") return;
    const chosen = await conversationRepository.getConversationEntityById(id);
    if (chosen && !chat.disposed) chat.switchCurrentConversation(chosen);
  });
  chat.onDispose(stopObserving);
}
