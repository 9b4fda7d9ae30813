import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import type { HistoryViewModel } from "./HistoryViewModel";
import { VisitedPageCard } from "./VisitedPageCard";
import styles from "./VisitedPageList.module.css";

export function VisitedPageList({ history }: { history: HistoryViewModel }) {
  const text = useTexts();
  const { visited } = history;
  const rows = useNotifier(visited, ({ rows }) => rows);
  const hasFailed = useNotifier(visited, ({ hasFailed }) => hasFailed);

  function drawEnd() {
    if (rows?.length) return <LoadMoreFooter controller={visited.paging} onLoad={() => visited.loadMore()} />;
    if (hasFailed) return <FailureView onRetry={() => visited.read()} />;
    return rows && <EmptyStateView text={text("noVisitedPages")} />;
  }
  return (
    <KeyedList
      items={rows ?? []}
      keyOf={({ url }) => url}
      footer={drawEnd()}
      className={styles.list}
      ariaLabel={text("website")}
    >
      {(visit) => (
        <div className={styles.item}>
          <SwipeRevealRow
            extent={0.2}
            actions={
              <SwipeAction
                icon="v3/line/delete"
                label={text("deleteButton")}
                look="danger"
                onTap={() => history.remove(visit)}
              />
            }
          >
            <VisitedPageCard visit={visit} onTap={() => history.open(visit)} />
          </SwipeRevealRow>
        </div>
      )}
    </KeyedList>
  );
}
