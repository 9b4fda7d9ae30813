import styles from "./ScanBeam.module.css";

/** A beam that runs down the box around it again and again while a picture is being read. */
export function ScanBeam({ duration }: { duration: number }) {
  return (
    <div className={styles.box} aria-hidden="true">
      <div className={styles.beam} style={{ animationDuration: `${duration}ms` }} />
    </div>
  );
}
