import type { ReactNode } from "react";
import { BackButton } from "./BackButton";
import styles from "./TopBar.module.css";

interface TopBarProps {
  title?: ReactNode;
  /** In place of the back button. */
  leading?: ReactNode;
  /** In place of closing the page. */
  onBack?: () => void;
  /** At the end of the bar. */
  actions?: ReactNode;
}

export function TopBar({ title, leading, onBack, actions }: TopBarProps) {
  return (
    <header className={styles.bar}>
      <div className={styles.side}>{leading ?? <BackButton onBack={onBack} />}</div>
      <h1 className={styles.title}>{title}</h1>
      <div className={`${styles.side} ${styles.end}`}>{actions}</div>
    </header>
  );
}
