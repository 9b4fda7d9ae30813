import styles from "./ScanCornersPainter.module.css";

/** The four corners of a frame in which something is scanned, around the box that it lies in. */
export function ScanCornersPainter() {
  return (
    <div className={styles.frame} aria-hidden="true">
      <i />
      <i />
      <i />
      <i />
    </div>
  );
}
