import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import { Spinner } from "../../ui/controls/Spinner";
import type { HistoryViewModel } from "./HistoryViewModel";
import { SearchSessionCard } from "./SearchSessionCard";
import styles from "./SearchSessionList.module.css";
import { idOf } from "./SearchSessions";
import listStyles from "./VisitedPageList.module.css";

export function SearchSessionList({ history }: { history: HistoryViewModel }) {
  const text = useTexts();
  const { searches } = history;
  const rows = useNotifier(searches, ({ rows }) => rows);
  const hasFailed = useNotifier(searches, ({ hasFailed }) => hasFailed);

  function drawEnd() {
    if (rows?.length) return <LoadMoreFooter controller={searches.paging} onLoad={() => searches.loadMore()} />;
    if (hasFailed) return <FailureView onRetry={() => searches.reload()} />;
    if (rows) return <EmptyStateView text={text("noSearchesYet")} />;
    return (
      <div className={styles.wait}>
        <Spinner size={24} />
      </div>
    );
  }
  return (
    <PullToRefresh controller={searches.paging} onRefresh={() => searches.reload()}>
      <KeyedList
        items={rows ?? []}
        keyOf={(session) => idOf(session) ?? ""}
        footer={drawEnd()}
        className={listStyles.list}
        ariaLabel={text("searchTab")}
      >
        {(session) => (
          <div className={listStyles.item}>
            <SwipeRevealRow
              extent={0.2}
              actions={
                <SwipeAction
                  icon="v3/line/delete"
                  label={text("deleteButton")}
                  look="danger"
                  onTap={() => history.removeSearch(session)}
                />
              }
            >
              <SearchSessionCard session={session} onTap={() => history.openSearch(session)} />
            </SwipeRevealRow>
          </div>
        )}
      </KeyedList>
    </PullToRefresh>
  );
}
