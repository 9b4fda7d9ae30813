import type { ReactNode } from "react";
import styles from "./ButtonPair.module.css";

/** Two buttons side by side, or below each other where a word is wider than its half. */
export function ButtonPair({ children }: { children: ReactNode }) {
  return <div className={styles.pair}>{children}</div>;
}
