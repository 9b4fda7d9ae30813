import type { ReactNode } from "react";
import styles from "./GenerationPanel.module.css";

interface GenerationPanelProps {
  /** On a small screen they make room for the words. */
  options?: ReactNode;
  /** The field for the words. It stays above the keyboard. */
  children: ReactNode;
}

/** The lower part of the pages that make something of words. */
export function GenerationPanel({ options, children }: GenerationPanelProps) {
  return (
    <div className={styles.panel} data-lower-bar>
      <div className={styles.options}>{options}</div>
      <div className={styles.words}>{children}</div>
    </div>
  );
}
