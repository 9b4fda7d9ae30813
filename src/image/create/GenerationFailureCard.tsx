/*
 * Fills the box of a result with a warning, the reason for the failure and a button to retry. It
 * keeps no state: the words follow from the failure passed in, and the caller decides what a retry
 * does.
 */
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { Icon } from "../../ui/theme/Icon";
import { type FailedGeneration, generationFailureText } from "../engine/generationStatus";
import styles from "./GenerationCard.module.css";
import { ResultBox } from "./ResultBox";

interface GenerationFailureCardProps {
  failure: FailedGeneration;
  aspectRatio?: number | undefined;
  onRetry: () => void;
}

/** Says in the place of the result why there is none. */
export function GenerationFailureCard({ failure, aspectRatio, onRetry }: GenerationFailureCardProps) {
  const text = useTexts();
  // The paragraph's alert role lets screen readers announce the reason when it appears, without
  // moving the focus.
  return (
    <ResultBox aspectRatio={aspectRatio} hasWords>
      <GeneratingBackdrop />
      <div className={styles.content}>
        <Icon name="v3/line/toast_warning" size={32} />
        <p className={styles.title} role="alert">
          {generationFailureText(failure)}
        </p>
        <TapOpacity className={styles.retry} onTap={onRetry}>
          {text("retry")}
        </TapOpacity>
      </div>
    </ResultBox>
  );
}
