import type { ConversationEntity } from "../../data/tables/coreTables";
import { dayGroupLabel } from "../../l10n/dayGroupLabel";
import { text } from "../../l10n/texts";

/** What stands in the drawer's list, from its top to its end. */
export type ConversationItem =
  | { readonly kind: "conversation"; readonly key: string; readonly conversation: ConversationEntity }
  | { readonly kind: "separator"; readonly key: string; readonly label: string }
  | { readonly kind: "favExpand" | "favCollapse"; readonly key: string };

/** How many favourites show as long as nobody asks for more. */
const collapsedFavorites = 5;

/** The favourites first, then all conversations by day, the favourites among them. */
export function buildConversationItems(
  favorites: readonly ConversationEntity[],
  all: readonly ConversationEntity[],
  isExpanded: boolean,
): readonly ConversationItem[] {
  const items: ConversationItem[] = [];
  const separate = (label: string, key = label) => items.push({ kind: "separator", key, label });
  if (favorites.length > 0) separate(text("favoritesGroup"), "favorites");
  for (const conversation of isExpanded ? favorites : favorites.slice(0, collapsedFavorites)) {
    items.push({ kind: "conversation", key: `favorite ${conversation.id}`, conversation });
  }
  if (favorites.length > collapsedFavorites) {
    items.push({ kind: isExpanded ? "favCollapse" : "favExpand", key: "more favorites" });
  }
  const now = Date.now();
  let group: string | undefined;
  for (const conversation of all) {
    const label = dayGroupLabel(conversation.updatedAtMs, now);
    if (label !== group) separate(label);
    group = label;
    items.push({ kind: "conversation", key: conversation.id, conversation });
  }
  return items;
}
