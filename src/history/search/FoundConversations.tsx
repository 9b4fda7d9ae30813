/*
 * Lists the conversations that a search has found and lets the end of the list tell how the search
 * stands. Rows and state come from the search through separate selectors, and the footer sends
 * retries and requests for more back to it.
 */
import type { ReactNode } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import type { IconName } from "../../ui/theme/icons";
import type { ConversationSearch } from "../ConversationSearch";
import type { ConversationHost } from "../conversationActions";
import styles from "../rows/conversationList.module.css";
import { HistoryItemRow } from "../rows/HistoryItemRow";
import { HistorySkeleton } from "../rows/HistorySkeleton";

interface FoundConversationsProps {
  search: ConversationSearch;
  host: ConversationHost;
  /** The open one. */
  currentId?: string;
  /** What else was found, above the conversations. */
  above?: ReactNode;
  emptyPicture?: IconName;
}

export function FoundConversations({ search, host, currentId, above, emptyPicture }: FoundConversationsProps) {
  const text = useTexts();
  const found = useNotifier(search, ({ rows }) => rows) ?? [];
  // Without a keyword the state counts as idle, which matches no case in drawEnd: an empty list
  // then has no footer.
  const state = useNotifier(search, ({ keyword, state }) => (keyword === undefined ? "idle" : state));

  function drawEnd() {
    // Rows go before the state: as long as some are there, neither skeleton nor failure replaces
    // the paging footer.
    if (found.length > 0) return <LoadMoreFooter controller={search.paging} onLoad={() => search.loadMore()} />;
    if (state === "loading") return <HistorySkeleton />;
    if (state === "failed") {
      return <FailureView text={text("networkErrorCheckConnection")} onRetry={() => search.refresh()} />;
    }
    // Anything found above, such as bots, keeps the message about no results away.
    return state === "loaded" && !above && <EmptyStateView text={text("noSearchResults")} picture={emptyPicture} />;
  }
  return (
    <KeyedList
      items={found}
      keyOf={({ id }) => id}
      header={above}
      footer={drawEnd()}
      className={styles.list}
      ariaLabel={text("searchResults")}
    >
      {(conversation) => (
        <HistoryItemRow conversation={conversation} host={host} isCurrent={conversation.id === currentId} />
      )}
    </KeyedList>
  );
}
