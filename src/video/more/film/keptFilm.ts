import type { MakeItMoreFilm } from "../../../data/records/ConversationEntityExtra";
import { services } from "../../../foundation/services";

/** What the device keeps of a conversation's film. It's deleted with the conversation. */
export async function readFilm(conversationId: string): Promise<MakeItMoreFilm> {
  const conversation = await services.conversationRepository.getConversationEntityById(conversationId);
  return conversation?.extra?.mimFilm ?? {};
}

/** Stores changes to a film, one after another, so that none undoes another. Returns whether that worked. */
export function keepFilm(conversationId: string, changes: MakeItMoreFilm): Promise<boolean> {
  const { conversationRepository } = services;
  return navigator.locks.request(`film:${conversationId}`, async () => {
    const conversation = await conversationRepository.getConversationEntityById(conversationId);
    if (!conversation) return false;
    const { extra } = conversation;
    const clipTasks = { ...extra?.mimFilm?.clipTasks, ...changes.clipTasks };
    const mimFilm = { ...extra?.mimFilm, ...changes, clipTasks };
    return conversationRepository.updateConversationModel(conversationId, { extra: { ...extra, mimFilm } });
  });
}
