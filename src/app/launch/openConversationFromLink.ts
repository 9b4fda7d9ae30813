import { getConversationInfo } from "../../data/requests/getConversationInfo";
import { conversationRowFromInfo } from "../../data/stores/conversationRowFromInfo";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { isUnknown } from "../../foundation/requests/isUnknown";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import type { StackEntry } from "../../ui/pages/StackEntry";
import { showComing } from "./showComing";
import { untilOpened } from "./untilOpened";

/**
 * Opens a conversation, or goes back to it if it is open. One that the device doesn't have comes from the service.
 * `remix` also sends a request for ideas how to change its artifact.
 */
export async function openConversationFromLink(id: string, remix = false): Promise<void> {
  const isShown = ({ kept }: StackEntry) =>
    (kept.value as { conversation?: ConversationEntity } | undefined)?.conversation?.id === id;
  const isOpen = pages.popTo("/chat", isShown);
  if (isOpen && !remix) return;
  const { conversationRepository } = services;
  const conversation = (await conversationRepository.getConversationEntityById(id)) ?? (await fetchConversation(id));
  if (!conversation) return;
  const question = remix && { initialInput: { text: text("artifactRemix") }, replace: isOpen };
  await untilOpened(() => services.openChat({ conversation, ...question }));
}

async function fetchConversation(id: string): Promise<ConversationEntity | undefined> {
  const { conversationRepository } = services;
  const reply = await showComing(getConversationInfo({ conversationId: id }));
  if (!reply) return undefined;
  const isGone = isUnknown(reply); // other failures may be for a moment only
  if (commonHandleRespError(reply, !isGone)) {
    if (isGone) showToast(text("conversationGone"), { type: "error" });
    return undefined;
  }
  const conversation = { ...conversationRowFromInfo(reply.data), id };
  await conversationRepository.insertOrUpdateConversationEntities([conversation]);
  return conversation;
}
