import type { ReactNode } from "react";
import styles from "./SheetRows.module.css";

/** The rows of a sheet. */
export function SheetRows({ children }: { children: ReactNode }) {
  return <div className={styles.rows}>{children}</div>;
}
