import type { KeyboardEvent, ReactNode } from "react";
import styles from "./SettingsCard.module.css";

interface SettingsCardProps {
  /** Rows, with a line between each two. */
  children: ReactNode;
  /** For `ChoiceRow`s: what is chosen here, for a screen reader. */
  choiceOf?: string;
}

/** The card that groups `SettingsRow`s or `ChoiceRow`s. */
export function SettingsCard({ children, choiceOf }: SettingsCardProps) {
  if (choiceOf === undefined) return <div className={styles.card}>{children}</div>;
  return (
    <div role="radiogroup" aria-label={choiceOf} className={styles.card} onKeyDown={moveWithArrows}>
      {children}
    </div>
  );
}

/** Only the focus moves: some choices change the whole app. */
function moveWithArrows(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (!step) return;
  const rows = [...event.currentTarget.querySelectorAll<HTMLElement>("[role=radio]")];
  rows[rows.indexOf(document.activeElement as HTMLElement) + step]?.focus();
  event.preventDefault();
}
