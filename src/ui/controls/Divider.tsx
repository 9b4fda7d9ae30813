import styles from "./Divider.module.css";

/** The line between rows. */
export function Divider({ height = 1 }: { height?: number }) {
  return <div className={styles.line} style={{ height }} />;
}
