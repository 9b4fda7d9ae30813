import type { ReactNode } from "react";
import styles from "./FlushTopColumn.module.css";

/**
 * Things below one another, the first one without its padding above. Where that is such a column too, it is the first
 * one in it.
 */
export function FlushTopColumn({ children }: { children?: ReactNode }) {
  return <div className={styles.column}>{children}</div>;
}
