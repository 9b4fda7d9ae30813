/*
 * Shows the suggestions in a sheet, where the user accepts or rejects them. Opening it starts a
 * refresh, puts the sheet up and then offers the guide if that is still due. The header and the
 * body follow the same suggestions in services.tessorMemory, while the body also follows the
 * remembered items, because a full memory blocks accepting. In that case a card leads to the sheet
 * of items, where room can be made.
 */
import { useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { pages } from "../../ui/pages/pages";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import type { MemorySuggestion } from "../memoryRequests";
import { SheetHeader } from "./SheetHeader";
import { SuggestionCard } from "./SuggestionCard";
import { showMemoryGuideOnce } from "./showMemoryGuide";
import { showMemoryItems } from "./showMemoryItems";
import styles from "./showMemorySuggestions.module.css";

/** Shows what the assistant wants to remember, for the user to decide. */
export function showMemorySuggestions(): void {
  const { tessorMemory } = services;
  // Runs at each opening, unlike the items, which showMemoryItems loads only when there are none
  // yet. Rows from before stay visible as long as the suggestions keep them.
  void tessorMemory.refresh();
  void showAppSheet(<MemorySuggestionSheet />, { header: <Header />, showClose: false, heightFactor: 0.9 });
  // Has to be read after showAppSheet, which puts the sheet on top. The guide waits for a frame
  // and then compares, so it stays away if the user has meanwhile closed the sheet or opened
  // something above it.
  const sheet = pages.top;
  showMemoryGuideOnce(() => pages.top === sheet);
}

function Header() {
  const texts = useTexts();
  const { suggestions } = services.tessorMemory;
  // Also true before the first rows arrive, so there is no rejecting of all until something is
  // listed.
  const isEmpty = useNotifier(suggestions, ({ rows }) => !rows?.length);
  async function rejectAll() {
    const isConfirmed = await showConfirmDialog({
      title: text("memoryRejectSuggestion"),
      content: text("memoryRejectAllConfirm"),
      confirmText: text("memoryReject"),
    });
    // Not awaited: the sheet redraws when the suggestions notify it.
    if (isConfirmed) void suggestions.rejectAll();
  }
  return (
    <SheetHeader title={texts("memorySuggestion")}>
      <SizedAssetIcon
        name="v5/line/reject"
        ariaLabel={texts("memoryRejectAll")}
        iconSize={20}
        boxSize={44}
        onTap={isEmpty ? undefined : rejectAll}
      />
      <SizedAssetIcon
        name="v5/line/light"
        ariaLabel={texts("memoryManageTitle")}
        iconSize={20}
        boxSize={44}
        onTap={showMemoryItems}
      />
    </SheetHeader>
  );
}

function MemorySuggestionSheet() {
  const texts = useTexts();
  const { suggestions, items } = services.tessorMemory;
  const list = useNotifier(suggestions, ({ rows }) => rows);
  const hasFailed = useNotifier(suggestions, ({ hasFailed }) => hasFailed);
  const isFull = useNotifier(items, ({ isFull }) => isFull);
  // Set by the first attempt to accept and never reset while the sheet is open. The card needs
  // this as well as a full memory, so merely opening the sheet with a full memory shows no
  // warning.
  const [isRoomNeeded, setRoomNeeded] = useState(false);

  /** A full memory takes nothing more. */
  function accept(suggestion: MemorySuggestion) {
    // Set before the check, and also when there is room. If that acceptance fills the last place,
    // the card therefore appears as soon as isFull changes, without a second tap.
    setRoomNeeded(true);
    // Reads the present value from the items and not the one of the last drawing, which may be
    // older than the tap.
    if (!items.isFull) void suggestions.accept(suggestion);
  }
  // Rows come first, so a failed refresh leaves a filled list in place.
  function draw() {
    if (list?.length) {
      return (
        <KeyedList
          items={list}
          keyOf={({ id }) => String(id)}
          ariaLabel={texts("memorySuggestion")}
          className={styles.list}
          footer={<LoadMoreFooter controller={suggestions.paging} onLoad={() => suggestions.loadMore()} />}
        >
          {(suggestion) => <SuggestionCard suggestion={suggestion} onAccept={accept} />}
        </KeyedList>
      );
    }
    // Stands before the empty state, so that a failure with no rows isn't presented as "no
    // suggestions".
    if (hasFailed) {
      return <FailureView text={texts("networkErrorCheckConnection")} onRetry={() => suggestions.refresh()} />;
    }
    // An empty list has been answered; undefined means that the answer is still awaited.
    return list ? <EmptyStateView text={texts("memoryNoSuggestions")} /> : <Spinner />;
  }
  return (
    <>
      <p className={styles.explanation}>
        {texts("memorySuggestionsExplanation")} {texts("memoryOnlyAdopted")}
      </p>
      {draw()}
      {isFull && isRoomNeeded && <MemoryFullCard />}
    </>
  );
}

/** Leads to where the user can make room. */
function MemoryFullCard() {
  // The whole card is one tap target, and "manage" inside it is just a label without a handler of
  // its own.
  const texts = useTexts();
  return (
    <TapOpacity className={styles.full} onTap={showMemoryItems}>
      <span className={styles.fullTitle}>
        <Icon name="v3/line/toast_warning" size={20} className={styles.warning} />
        {texts("memoryStorageFull")}
        <span className={styles.manage}>
          <Icon name="v5/line/settings" size={16} />
          {texts("memoryManage")}
        </span>
      </span>
      {texts("memoryStorageFullExplanation")}
    </TapOpacity>
  );
}
