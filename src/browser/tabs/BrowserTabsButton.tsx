/*
 * Draws the number of tabs inside a small outlined square and leaves the tap to its caller. The
 * number follows the shared tab state, so the button redraws by itself when tabs come or go.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { LabeledOutlineBorder } from "../../ui/controls/shapes/LabeledOutlineBorder";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import styles from "./BrowserTabsButton.module.css";

interface BrowserTabsButtonProps {
  /** More tabs than this are only hinted at. */
  most?: number;
  onTap: () => void;
}

/** The number of tabs, and the way to them. */
export function BrowserTabsButton({ most = Number.POSITIVE_INFINITY, onTap }: BrowserTabsButtonProps) {
  const text = useTexts();
  // Undefined while the tabs load, which leaves the label blank instead of showing 0. With `most`
  // at 99, 99 tabs read "99" and 100 read "99+".
  const count = useNotifier(services.browserTabs.state, ({ value }) => (value.loading ? undefined : value.tabs.length));
  return (
    <TapOpacity className={styles.button} ariaLabel={text("browserTabsCount", { count: count ?? "" })} onTap={onTap}>
      <LabeledOutlineBorder label={count && count > most ? `${most}+` : String(count ?? "")} size={18} radius={4} />
    </TapOpacity>
  );
}
