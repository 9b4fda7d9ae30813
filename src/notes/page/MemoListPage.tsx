/*
 * Shows the list of notes and leads to writing, opening and deleting them. The model holds the
 * rows and the loading state, and the page follows both through useNotifier. Notes are edited on a
 * page of their own that hands nothing back here, so after each visit the model looks again at
 * what has become of them. Until there are rows, the list's footer takes the place of the whole
 * content.
 */
import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { confirmDeleteNote } from "../confirmDeleteNote";
import { MemoListViewModel } from "../MemoListViewModel";
import { openNote } from "../openNote";
import { MemoCard } from "./MemoCard";
import styles from "./MemoListPage.module.css";

/**
 * Creating the model already follows the stored rows and starts the first refresh, so the page
 * itself triggers no loading when it is drawn.
 */
export function model(): MemoListViewModel {
  services.eventTracker.reportEvent("memo_show");
  return new MemoListViewModel();
}

/** The user's notes. They are written on the service's pages. */
export default function MemoListPage({ model: list }: { model: MemoListViewModel }) {
  const text = useTexts();
  const rows = useNotifier(list, ({ rows }) => rows);
  const state = useNotifier(list, ({ state }) => state);

  function create() {
    services.eventTracker.reportEvent("memo_list_new_click");
    // The promise of openNote lasts until its page is closed. Without a uid the whole list is then
    // refreshed twice, 400 ms after closing and 3 seconds after the first look.
    void list.refreshAfter(openNote());
  }
  function open(uid: string, index: number) {
    services.eventTracker.reportEvent("memo_list_memo_click", { memo_index: String(index) });
    logInfo("memo", `MemoListPage item click: ${uid}`);
    // With the uid just this note is read again after closing. If that fails, the whole list is
    // refreshed.
    void list.refreshAfter(openNote(uid), uid);
  }
  async function remove(uid: string) {
    // Reported once the note is deleted, so a cancelled or failed attempt doesn't count.
    if (await confirmDeleteNote(uid)) services.eventTracker.reportEvent("memo_list_delete_click");
    void list.refresh(); // a refused one may be gone
  }
  // With rows this is the usual footer for loading more; without any it is the spinner, the
  // failure or the empty state.
  function drawEnd() {
    if (rows?.length) return <LoadMoreFooter controller={list.paging} onLoad={() => list.loadMore()} />;
    // Missing rows mean that the device hasn't answered yet, which counts as loading whatever the
    // state says. An empty list counts as loading only while a request runs.
    const isLoading = !rows || state === "loading";
    // So an empty list after a failed request offers a retry instead of claiming that there are no
    // notes.
    if (isLoading || state === "failed") {
      return (
        <div className={styles.instead}>{isLoading ? <Spinner /> : <FailureView onRetry={() => list.refresh()} />}</div>
      );
    }
    // Reached with an empty list when nothing is loading and nothing has failed.
    return <EmptyStateView text={text("memoEmpty")} />;
  }
  return (
    <AppPageFrame top={<TopBar title={text("memo")} />}>
      <PullToRefresh controller={list.paging} onRefresh={() => list.refresh()}>
        <KeyedList
          items={rows ?? []}
          keyOf={({ uid }) => uid}
          footer={drawEnd()}
          className={styles.list}
          ariaLabel={text("memo")}
        >
          {(note, index) => (
            <div className={styles.item}>
              <SwipeRevealRow
                extent={0.25}
                actions={
                  <SwipeAction
                    icon="v3/line/delete"
                    label={text("deleteButton")}
                    look="danger"
                    onTap={() => remove(note.uid)}
                  />
                }
              >
                <MemoCard note={note} onTap={() => open(note.uid, index)} />
              </SwipeRevealRow>
            </div>
          )}
        </KeyedList>
      </PullToRefresh>
      <TapOpacity className={styles.create} ariaLabel={text("memoCreate")} onTap={create}>
        <Icon name="v3/line/memo_add" size={24} />
      </TapOpacity>
    </AppPageFrame>
  );
}
