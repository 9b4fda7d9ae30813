/*
 * Shows a button that leads back to the newest message. Whether it is visible is decided by the
 * list's StickyBottom, which also does the scrolling; outside a message list useStickyBottom
 * throws.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { useStickyBottom } from "./CurrentStickyBottom";
import styles from "./GoToBottomButton.module.css";

export function GoToBottomButton() {
  const text = useTexts();
  const stickyBottom = useStickyBottom();
  const isShown = useNotifier(stickyBottom, ({ showGoToBottom }) => showGoToBottom);
  if (!isShown) return null;
  return (
    <SizedAssetIcon
      className={styles.button}
      name="v3/line/go_bottom_arrow"
      ariaLabel={text("goToNewestMessage")}
      iconSize={20}
      boxSize={44}
      onTap={() => stickyBottom.goToBottom()}
    />
  );
}
