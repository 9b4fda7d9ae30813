import { type ReactNode, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "./AppPillButton";
import styles from "./FailureView.module.css";

interface FailureViewProps {
  /** What failed. "Load failed" without one. */
  text?: string | undefined;
  /** The button waits while its promise is pending. */
  onRetry: () => unknown;
  /** Another way on, below the button. */
  children?: ReactNode;
}

/** In place of what couldn't be loaded, where a page has nothing else to show. */
export function FailureView({ text: reason, onRetry, children }: FailureViewProps) {
  const text = useTexts();
  const [busy, setBusy] = useState(false);

  async function retry() {
    setBusy(true);
    try {
      await onRetry();
    } finally {
      setBusy(false);
    }
  }
  return (
    <div className={styles.view}>
      <p role="alert">{reason ?? text("loadFailed")}</p>
      <AppPillButton label={text("retry")} type="secondary" busy={busy} onTap={retry} />
      {children}
    </div>
  );
}
