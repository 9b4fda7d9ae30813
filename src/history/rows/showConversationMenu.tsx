/*
 * Builds the menu for one conversation and opens it as a popover at its row. Each entry hands the
 * conversation on to one of the conversation actions when tapped. The host's place settles the
 * order of the entries and the icon for renaming, while the conversation's own flags settle the
 * favourite entry.
 */
import type { ConversationEntity } from "../../data/tables/coreTables";
import { text } from "../../l10n/texts";
import { Menu, type MenuItem } from "../../ui/overlay/Menu";
import { showPopover } from "../../ui/overlay/showPopover";
import {
  type ConversationHost,
  removeConversation,
  renameConversation,
  shareConversation,
  toggleFavorite,
} from "../conversationActions";

const atTheEnd = { side: "bottom-end" } as const;

/**
 * What can be done with a conversation, beside its row. What the service doesn't know yet can't be a favourite.
 * `isCurrent`: it is the one that is open.
 */
export function showConversationMenu(
  row: Element,
  host: ConversationHost,
  conversation: ConversationEntity,
  isCurrent = false,
): void {
  const { isFavorite, isLocal, title } = conversation;
  const isInDrawer = host.place === "drawer";
  const favorite: MenuItem = {
    label: text(isFavorite ? "removeFromFavorites" : "favorite"),
    icon: isFavorite ? "v5/fill/added_favorite" : "v5/line/favorite",
    iconColor: isFavorite ? "var(--colorPair_FFAB00_B07807)" : undefined,
    onTap: () => toggleFavorite(host, conversation),
  };
  const others: readonly MenuItem[] = [
    {
      label: text("editTitle"),
      icon: isInDrawer ? "v3/line/pen" : "v3/line/text_edit",
      onTap: () => renameConversation(host, conversation),
    },
    { label: text("share"), icon: "v5/line/share", onTap: () => shareConversation(conversation) },
  ];
  const favorites = isLocal ? [] : [favorite];
  const entries = isInDrawer ? [...others, ...favorites] : [...favorites, ...others];
  // A line goes before every entry but the first, so a local conversation gives edit, line, share.
  // Another line sets deletion apart, except for the open conversation, where deletion follows the
  // last entry directly.
  const items: readonly MenuItem[] = [
    ...entries.flatMap((entry, index) => (index > 0 ? (["line", entry] as const) : entry)),
    ...(isCurrent ? [] : (["line"] as const)),
    {
      label: text("deleteButton"),
      icon: "v3/line/delete",
      color: "var(--colorPair_FF4747_BC4341)",
      onTap: () => removeConversation(host, conversation),
    },
  ];
  // An empty title also falls back to the words for a new chat, so the popover still has a label.
  void showPopover(row, <Menu items={items} card />, { label: title || text("newChat"), placing: atTheEnd });
}
