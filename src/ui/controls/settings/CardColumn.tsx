import type { ReactNode } from "react";
import styles from "./CardColumn.module.css";

/** The scrolling body of a page that consists of cards, with their headings and explanations. */
export function CardColumn({ children }: { children: ReactNode }) {
  return (
    <div className={styles.scroller}>
      <div className={styles.column}>{children}</div>
    </div>
  );
}
