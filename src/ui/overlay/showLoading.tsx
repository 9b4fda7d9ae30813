import { loadingText } from "../../l10n/texts";
import styles from "./showLoading.module.css";
import { dismissOverlay, showOverlay } from "./showOverlay";

const tag = "loading";

/** Covers the app while the user has to wait, until `hideLoading`. */
export function showLoading(message: string = loadingText()): void {
  hideLoading();
  const box = (
    <div className={styles.box}>
      <div className={styles.spinner} />
      <p role="status">{message}</p>
    </div>
  );
  showOverlay(box, { tag, place: "center", motion: "fade", closesOnMask: false, keepsOnBack: true, label: message });
}

export function hideLoading(): void {
  dismissOverlay(tag);
}
