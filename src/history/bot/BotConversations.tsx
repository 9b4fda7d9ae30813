/*
 * Lists the conversations of one bot's history, with pull-to-refresh around them and a last
 * element that depends on how loading went. The view model passed as `history` supplies the list
 * and the tab, and it also serves each row as the host that opens and changes conversations.
 * Paging, retry and refresh all go back to the same `list`, so the view keeps no state of its own.
 */
import { useEffect } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import styles from "../rows/conversationList.module.css";
import { HistoryItemRow } from "../rows/HistoryItemRow";
import { HistorySkeleton } from "../rows/HistorySkeleton";
import type { BotConversationHistoryViewModel } from "./BotConversationHistoryViewModel";

interface BotConversationsProps {
  history: BotConversationHistoryViewModel;
  currentId: string;
}

export function BotConversations({ history, currentId }: BotConversationsProps) {
  const text = useTexts();
  const { list, tab } = history;
  const rows = useNotifier(list, ({ rows }) => rows);
  const state = useNotifier(list, ({ state }) => state);
  // What `follow()` returns goes to React as the effect's cleanup, so it runs on unmount and
  // before another `list` is followed.
  useEffect(() => list.follow(), [list]);

  // Rows win over the state: with 3 rows and a failed refresh, the rows stay and the load-more
  // footer stands below them. Only an empty list shows the skeleton, the failure or the empty
  // text, and undefined rows draw nothing.
  function drawEnd() {
    if (!rows) return null;
    if (rows.length > 0) return <LoadMoreFooter controller={list.paging} onLoad={() => list.loadMore()} />;
    if (state === "loading") return <HistorySkeleton />;
    if (state === "failed") return <FailureView onRetry={() => list.refresh()} />;
    return <EmptyStateView text={text(tab === "all" ? "noHistoryYet" : "noFavoriteChats")} />;
  }
  return (
    <PullToRefresh controller={list.paging} onRefresh={() => list.refresh()}>
      <KeyedList
        items={rows ?? []}
        keyOf={({ id }) => id}
        footer={drawEnd()}
        className={styles.list}
        ariaLabel={text("chatHistory")}
      >
        {(conversation) => (
          <HistoryItemRow conversation={conversation} host={history} isCurrent={conversation.id === currentId} />
        )}
      </KeyedList>
    </PullToRefresh>
  );
}
