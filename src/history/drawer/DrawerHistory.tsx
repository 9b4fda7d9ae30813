/*
 * Turns the favourites and the full list of conversations into one flat, keyed list, and draws
 * each item by its kind. The view model holds both lists and whether the favourites are expanded;
 * `buildConversationItems` makes the items from these three. The expand and collapse row calls
 * back into the view model, whose change then leads to a new set of items.
 */
import { type ReactNode, useMemo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { useToday } from "../../l10n/useToday";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import type { ConversationListViewModel } from "../ConversationListViewModel";
import { buildConversationItems, type ConversationItem } from "./buildConversationItems";
import { ConversationRow } from "./ConversationRow";
import styles from "./DrawerHistory.module.css";
import { NoConversations } from "./NoConversations";

interface DrawerHistoryProps {
  list: ConversationListViewModel;
  /** Scrolls along with the list. */
  above: ReactNode;
  startChat: () => void;
}

/** The favourites, and all conversations by day. */
export function DrawerHistory({ list, above, startChat }: DrawerHistoryProps) {
  const text = useTexts();
  // Not passed to the builder, which reads the clock itself. It is a dependency of the memo,
  // because without it "Today" would still head yesterday's conversations after midnight.
  const today = useToday();
  // Undefined until there is something to show. Items are built once both this and the favourites
  // exist, so neither part appears without the other.
  const all = useNotifier(list.all, ({ rows }) => rows);
  const favorites = useNotifier(list, ({ favorites }) => favorites);
  const isExpanded = useNotifier(list, ({ areFavoritesExpanded }) => areFavoritesExpanded);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the headings follow the language and the day
  const items = useMemo(
    () => (all && favorites ? buildConversationItems(favorites, all, isExpanded) : []),
    [all, favorites, isExpanded, text, today],
  );
  // An undefined list compares as not empty, so the footer is the load-more one until both lists
  // are known. One favourite is enough to keep `NoConversations` away, even if `all` has no rows.
  const isEmpty = all?.length === 0 && favorites?.length === 0;
  return (
    <KeyedList
      items={items}
      keyOf={({ key }) => key}
      header={above}
      footer={
        isEmpty ? (
          <NoConversations list={list} startChat={startChat} />
        ) : (
          <LoadMoreFooter controller={list.all.paging} onLoad={() => list.requestLoadMore()} />
        )
      }
      className={styles.list}
      ariaLabel={text("chatHistory")}
    >
      {(item) => <Item item={item} list={list} />}
    </KeyedList>
  );
}

/**
 * The first two kinds return early, which leaves only "favExpand" and "favCollapse" for the
 * toggle.
 */
function Item({ item, list }: { item: ConversationItem; list: ConversationListViewModel }) {
  const text = useTexts();
  if (item.kind === "conversation") return <ConversationRow conversation={item.conversation} host={list} />;
  if (item.kind === "separator") return <SectionHeading text={item.label} />;
  // The kind names what a tap does: "favCollapse" stands in the list while the favourites are
  // expanded.
  const isExpanded = item.kind === "favCollapse";
  return (
    <TapOpacity
      className={styles.more}
      aria-expanded={isExpanded}
      onTap={() => (isExpanded ? list.collapseFavorites() : list.expandFavorites())}
    >
      {text(isExpanded ? "showLess" : "showMore")}
      <Icon name="v5/line/arrow_down" size={16} className={isExpanded ? styles.turned : ""} />
    </TapOpacity>
  );
}
