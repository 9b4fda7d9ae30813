/*
 * Shows a failure's reason over the generating backdrop, with a button that hands the retry to the
 * caller.
 */
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { Icon } from "../../ui/theme/Icon";
import styles from "./GenerationCard.module.css";

interface FailureNoteProps {
  /**
   * Shown as it is, so the caller passes it already translated.
   */
  text: string;
  onRetry: () => void;
}

/** Fills the place of a picture or video that isn't there, and says why. */
export function FailureNote({ text: reason, onRetry }: FailureNoteProps) {
  // This `text` looks up translations, which is why the prop of that name is taken in as `reason`.
  const text = useTexts();
  return (
    <>
      <GeneratingBackdrop />
      <div className={styles.content}>
        <Icon name="v3/line/toast_warning" size={32} />
        <p className={styles.title} role="alert">
          {reason}
        </p>
        <TapOpacity className={styles.retry} onTap={onRetry}>
          {text("retry")}
        </TapOpacity>
      </div>
    </>
  );
}
