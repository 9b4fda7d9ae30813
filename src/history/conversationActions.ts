import { openSharePage } from "../chat/share/openSharePage";
import { collectConversation } from "../data/requests/collectConversation";
import { deleteConversation, updateConversation } from "../data/requests/conversationTasks";
import type { ConversationEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showConfirmDialog } from "../ui/overlay/showConfirmDialog";
import { showToast } from "../ui/overlay/showToast";
import { showNotStored } from "../ui/showNotStored";
import { askTitle } from "./rows/askTitle";

type Place = "drawer" | "bot" | "search";

/** The list in which a conversation stands. */
export interface ConversationHost {
  readonly place: Place;
  /** Goes on with the conversation. */
  openConversation(conversation: ConversationEntity): unknown;
  /** Shows what has been done with one that may not be stored on the device. Undefined when it is gone. */
  showChange?(id: string, changes: Partial<ConversationEntity> | undefined): void;
  /** Lists anew what the service has. */
  requestRefresh?(): unknown;
}

function report(host: ConversationHost, events: Partial<Record<Place, string>>, parameters = {}): void {
  const event = events[host.place];
  if (event) services.eventTracker.reportEvent(event, parameters);
}

export function openConversation(host: ConversationHost, conversation: ConversationEntity): void {
  report(host, {
    drawer: "chat_menu_history_item_click",
    bot: "chat_history_history_click",
    search: "chat_menu_history_search_result_click",
  });
  host.openConversation(conversation);
}

/** On the device it can be watched, changed and deleted. A search finds some that only the service has. */
export async function storeConversation(found: ConversationEntity): Promise<ConversationEntity> {
  const { conversationRepository } = services;
  const stored = await conversationRepository.getConversationEntityById(found.id);
  if (!stored) await conversationRepository.insertConversationEntity(found);
  return stored ?? found;
}

/**
 * Asks for another name. It shows once the service has agreed. One without an answer counts as local, but the service
 * can know it all the same.
 */
export async function renameConversation(host: ConversationHost, conversation: ConversationEntity): Promise<void> {
  const { conversationRepository } = services;
  const { id, isLocal } = conversation;
  const event = "chat_menu_history_item_edit_click";
  report(host, { bot: event, search: event });
  const title = await askTitle(conversation.title ?? "");
  if (title === undefined) return;
  const isRefused = commonHandleRespError(await updateConversation({ conversationId: id, title }), !isLocal);
  if (!isRefused || isLocal) {
    await conversationRepository.updateConversationModel(id, { title });
    host.showChange?.(id, { title });
  }
  host.requestRefresh?.(); // a refused one may be gone
}

/** Lets the user choose messages of it and pass them on. */
export async function shareConversation(conversation: ConversationEntity): Promise<void> {
  services.eventTracker.reportEvent("chat_menu_history_item_share_click");
  openSharePage(await storeConversation(conversation));
}

export async function toggleFavorite(host: ConversationHost, conversation: ConversationEntity): Promise<void> {
  const { conversationRepository } = services;
  const { id, isFavorite } = conversation;
  report(host, { bot: "chat_history_favorite_click" }, { action_type: isFavorite ? "cancel" : "favorite" });
  if (!commonHandleRespError(await collectConversation({ action: !isFavorite, conversationId: id }))) {
    showToast(text(isFavorite ? "favoriteRemoved" : "favoriteAdded"), { type: "success" });
    await conversationRepository.updateConversationModel(id, { isFavorite: !isFavorite });
    host.showChange?.(id, { isFavorite: !isFavorite });
  }
  host.requestRefresh?.(); // a refused one may be gone
}

/** Asks first. Then it goes from the device at once. If the service refuses, its list brings it back. */
export async function removeConversation(host: ConversationHost, { id, isLocal }: ConversationEntity): Promise<void> {
  const { conversationRepository } = services;
  const event = "chat_menu_history_item_delete_click";
  report(host, { drawer: event, bot: event, search: event });
  report(host, { bot: "chat_history_history_delete_click" });
  const isConfirmed = await showConfirmDialog({
    title: text("deleteConfirm"),
    content: text("deletionCannotBeUndone"),
    confirmText: text("deleteButton"),
  });
  if (!isConfirmed) return;
  if (!(await conversationRepository.deleteConversationEntity(id))) return showNotStored();
  host.showChange?.(id, undefined);
  commonHandleRespError(await deleteConversation({ conversationId: id }), !isLocal);
  host.requestRefresh?.();
}
