import { pages } from "../../../ui/pages/pages";
import type { PageHandle } from "../../../ui/pages/StackEntry";
import type { MakeItMoreChatViewModel } from "../chat/MakeItMoreChatViewModel";

const path = "/make_it_more/history";

export function openMoreHistory({ conversationId }: MakeItMoreChatViewModel): void {
  void pages.push(path, { currentConversationId: conversationId });
}

/** Shows what the user chooses in the history. Watches that page, since after a reload nobody waits for its result. */
export function takeChosenConversation(chat: MakeItMoreChatViewModel, page: PageHandle): void {
  const stopObserving = pages.observe(async ({ event, page: closed, previous }) => {
    if (event !== "pop" || previous !== page || closed.path !== path) return;
    const id = await closed.result;
    if (typeof id === "string" && !chat.disposed) void chat.switchConversation(id);
  });
  chat.onDispose(stopObserving);
}
