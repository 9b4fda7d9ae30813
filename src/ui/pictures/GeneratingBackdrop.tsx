import styles from "./GeneratingBackdrop.module.css";

/** Colours that drift where a picture or video is on its way. */
export function GeneratingBackdrop() {
  return (
    <div className={styles.backdrop} aria-hidden="true">
      <i />
      <i />
      <i />
    </div>
  );
}
