/*
 * Renders a small icon with a label and hands taps to its caller, which decides where they lead.
 */
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./ShareButton.module.css";

interface ShareButtonProps {
  onTap: () => void;
  /**
   * Added after the button's own class, so a caller can place it without replacing its look.
   */
  className?: string | undefined;
}

/** Leads to the page on which messages are chosen and passed on. */
export function ShareButton({ onTap, className = "" }: ShareButtonProps) {
  const text = useTexts();
  return (
    <TapOpacity className={`${styles.button} ${className}`} onTap={onTap}>
      <Icon name="v5/line/share" size={18} />
      <span className={styles.label}>{text("share")}</span>
    </TapOpacity>
  );
}
