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

/** How long the user waits without a word, in ms. */
const patience = 500;

/** Covers the app while this lasts. The user is told of it only when it takes longer than a moment. */
export async function coverWhile<T>(work: Promise<T>): Promise<T> {
  const cover = { tag, place: "center", mask: "transparent", closesOnMask: false, keepsOnBack: true } as const;
  showOverlay(undefined, { ...cover, label: loadingText() });
  const timer = setTimeout(showLoading, patience);
  try {
    return await work;
  } finally {
    clearTimeout(timer);
    hideLoading();
  }
}

export function hideLoading(): void {
  dismissOverlay(tag);
}
