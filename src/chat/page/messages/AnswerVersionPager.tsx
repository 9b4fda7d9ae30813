/*
 * Shows which version of a message is on view and steps to the one before or after it. The row's
 * view model holds the position and does the switching, and its notifier brings the new position
 * back here. Without versions or outside a live chat nothing is drawn.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import styles from "./AnswerVersionPager.module.css";
import { useMessageRowContext } from "./MessageRowContext";

/** Leads through the versions of a question or an answer, each with what follows it. */
export function AnswerVersionPager({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  const { live } = useMessageRowContext();
  const versions = useNotifier(row, ({ versions }) => versions);
  if (!versions || !live) return null;
  // The index counts from 0: index 1 of 3 reads "2 / 3". An arrow at either end gets no tap
  // handler.
  const { index, count } = versions;
  const show = (version: number) => {
    // Comes before the switch, while the list still stands where the user sees it.
    live.stickyBottom.keepPlace();
    row.showVersion(version);
  };
  return (
    <div className={styles.pager}>
      <TapOpacity
        className={styles.arrow}
        ariaLabel={text("previousVersion")}
        onTap={index > 0 ? () => show(index - 1) : undefined}
      >
        <Icon name="v5/line/back" size={16} />
      </TapOpacity>
      <span dir="ltr">
        {index + 1} / {count}
      </span>
      <TapOpacity
        className={styles.arrow}
        ariaLabel={text("nextVersion")}
        onTap={index + 1 < count ? () => show(index + 1) : undefined}
      >
        <Icon name="v5/line/arrow_right" size={16} />
      </TapOpacity>
    </div>
  );
}
