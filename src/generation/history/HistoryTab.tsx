/*
 * Shows one list of the history as day headings and rows of tiles that can be pulled to refresh.
 * The first drawing has the view model open the list; after that each notification of the list
 * brings new `runs`, which `historyRows` groups by day. Taps and holds go to the view model, while
 * refreshing, retrying and loading more go straight to the list.
 */
import { useEffect, useMemo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { formatDate } from "../../l10n/formatDate";
import { useTexts } from "../../l10n/useTexts";
import { useToday } from "../../l10n/useToday";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import { Spinner } from "../../ui/controls/Spinner";
import type { GenerationHistoryViewModel } from "./GenerationHistoryViewModel";
import type { HistoryList } from "./HistoryList";
import styles from "./HistoryTab.module.css";
import { HistoryTileView } from "./HistoryTileView";
import { type HistoryRow, historyRows } from "./historyRows";

interface HistoryTabProps {
  history: GenerationHistoryViewModel;
  list: HistoryList;
}

const keyOf = ({ key }: HistoryRow) => key;

/** One list of the history, by days. */
export function HistoryTab({ history, list }: HistoryTabProps) {
  const text = useTexts();
  const today = useToday();
  const runs = useNotifier(list, ({ runs }) => runs);
  const state = useNotifier(list, ({ state }) => state);
  // `#show` puts a new array into `runs` each time, so a change is noticed by identity. `today`
  // counts too, because runs under way are placed under it.
  const rows = useMemo(() => historyRows(runs, today), [runs, today]);
  // `open` ignores a list that it has had before, so running this again or coming back to the tab
  // doesn't load it twice.
  useEffect(() => history.open(list), [history, list]);

  function drawEnd() {
    // Runs go before the state: a first refresh can fail while a run under way is shown, and that
    // run must not give way to the failure view.
    if (runs.length > 0) return <LoadMoreFooter controller={list.paging} onLoad={() => list.loadMore()} />;
    if (state === "ready") return <EmptyStateView text={text("noHistory")} />;
    return (
      <div className={styles.instead}>
        {state === "failed" ? <FailureView onRetry={() => list.refresh()} /> : <Spinner />}
      </div>
    );
  }
  return (
    <PullToRefresh controller={list.paging} onRefresh={() => list.refresh()}>
      <KeyedList items={rows} keyOf={keyOf} footer={drawEnd()} className={styles.list} ariaLabel={text("history")}>
        {(row) =>
          "day" in row ? (
            <h2 className={styles.day}>
              {row.day === today
                ? text("today")
                : formatDate(row.day, { year: "numeric", month: "short", day: "numeric" })}
            </h2>
          ) : (
            <div className={styles.tiles}>
              {row.tiles.map((tile) => (
                <HistoryTileView key={tile.key} tile={tile} onTap={history.openTile} onHold={history.openMenu} />
              ))}
            </div>
          )
        }
      </KeyedList>
    </PullToRefresh>
  );
}
