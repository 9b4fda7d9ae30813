import type { ReactNode } from "react";
import styles from "./SheetRows.module.css";

/** What a sheet lists. */
export function SheetRows({ children }: { children: ReactNode }) {
  return <div className={styles.rows}>{children}</div>;
}
