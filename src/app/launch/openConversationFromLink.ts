import { getConversationInfo } from "../../data/requests/getConversationInfo";
import { conversationRowFromInfo } from "../../data/stores/conversationRowFromInfo";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { untilOpened } from "./untilOpened";

/** Opens a conversation with its own bot. One that the device doesn't have comes from the service first. */
export async function openConversationFromLink(id: string): Promise<void> {
  if (isOnTop(id)) return;
  const { conversationRepository } = services;
  const conversation = (await conversationRepository.getConversationEntityById(id)) ?? (await fetchConversation(id));
  if (conversation) await untilOpened(() => services.openChat({ conversation }));
}

/** A chat opened twice would show its reply in one of them only. */
function isOnTop(id: string): boolean {
  const chat = pages.current?.path === "/chat" ? pages.current.kept.value : undefined;
  return (chat as { conversation?: ConversationEntity } | undefined)?.conversation?.id === id;
}

async function fetchConversation(id: string): Promise<ConversationEntity | undefined> {
  const { conversationRepository } = services;
  const reply = await getConversationInfo({ conversationId: id });
  const isRefused = reply.code > 0 && reply.error !== undefined;
  if (commonHandleRespError(reply, !isRefused)) {
    if (isRefused) showToast(text("conversationGone"), { type: "error" });
    return undefined;
  }
  const conversation = { ...conversationRowFromInfo(reply.data), id };
  await conversationRepository.insertOrUpdateConversationEntities([conversation]);
  return conversation;
}
