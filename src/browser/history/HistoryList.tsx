/*
 * Draws the rows of any paged source as a list whose rows can be swiped open to delete them. The
 * look of a row comes from `children`, and the deletion itself from `onDelete`. Whatever else
 * there is to show, such as more to load, an empty history, a failure or the first wait, goes into
 * the list's footer.
 */
import type { ReactElement } from "react";
import type { Notifier } from "../../foundation/Notifier";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import type { RefreshController } from "../../ui/controls/lists/RefreshController";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import { Spinner } from "../../ui/controls/Spinner";
import styles from "./HistoryList.module.css";

/**
 * The loading methods return no result: what came of them is read from `rows` and `hasFailed`,
 * after the source has notified.
 */
interface HistorySource<Row> extends Notifier {
  readonly paging: RefreshController;
  /** Undefined until there is an answer. */
  readonly rows: readonly Row[] | undefined;
  readonly hasFailed: boolean;
  loadMore(): Promise<void>;
  refresh(): Promise<void>;
}

interface HistoryListProps<Row> {
  source: HistorySource<Row>;
  /**
   * Goes on to `KeyedList` together with `ariaLabel`; it must give each row a key of its own.
   */
  keyOf: (row: Row) => string;
  ariaLabel: string;
  emptyText: string;
  /**
   * The list removes nothing itself. A deleted row stays until the source has new `rows`.
   */
  onDelete: (row: Row) => unknown;
  children: (row: Row) => ReactElement;
}

/** What the user has done in the browser, the newest first. Each row can be deleted. */
export function HistoryList<Row>({ source, emptyText, onDelete, children, ...list }: HistoryListProps<Row>) {
  const text = useTexts();
  const rows = useNotifier(source, ({ rows }) => rows);
  const hasFailed = useNotifier(source, ({ hasFailed }) => hasFailed);

  function drawEnd() {
    // Comes first, so rows that are already shown stay when a later load fails.
    if (rows?.length) return <LoadMoreFooter controller={source.paging} onLoad={() => source.loadMore()} />;
    // Only an answer without a failure may be called empty. With `rows` as `[]` and `hasFailed`
    // true the retry view shows, and with `rows` undefined and no failure the spinner does.
    if (rows && !hasFailed) return <EmptyStateView text={emptyText} />;
    return (
      <div className={styles.instead}>
        {hasFailed ? <FailureView onRetry={() => source.refresh()} /> : <Spinner size={24} />}
      </div>
    );
  }
  return (
    <KeyedList {...list} items={rows ?? []} footer={drawEnd()} className={styles.list}>
      {(row) => (
        <div className={styles.item}>
          <SwipeRevealRow
            extent={0.2}
            actions={
              <SwipeAction
                icon="v3/line/delete"
                label={text("deleteButton")}
                look="danger"
                onTap={() => onDelete(row)}
              />
            }
          >
            {children(row)}
          </SwipeRevealRow>
        </div>
      )}
    </KeyedList>
  );
}
