import styles from "./SweepHighlight.module.css";

/** A strip of the brand colour that crosses the box around it again and again while a picture is being made. */
export function SweepHighlight({ duration }: { duration: number }) {
  return (
    <div className={styles.box} aria-hidden="true">
      <div className={styles.strip} style={{ animationDuration: `${duration}ms` }} />
    </div>
  );
}
