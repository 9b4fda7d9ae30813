import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import styles from "./showMemoryGuide.module.css";

/** Tells what the memory is for. */
export function showMemoryGuide(): void {
  void showAppSheet(<MemoryGuideSheet />, { showHandle: true });
}

/** Above what is about the memory and opens first on this device, unless the user has left that already. */
export function showMemoryGuideOnce(isOpen: () => boolean): void {
  if (!readSetting("tessorMemoryPageGuideShown")) return;
  afterFrame(() => {
    if (!isOpen()) return;
    void writeSetting("tessorMemoryPageGuideShown", false);
    showMemoryGuide();
  });
}

function MemoryGuideSheet() {
  const text = useTexts();
  return (
    <div className={styles.guide}>
      <span className={styles.tile}>
        <Icon name="v5/line/light" size={44} />
      </span>
      <h2 className={styles.title}>{text("memoryTitle")}</h2>
      <p>{text("memoryExplanation")}</p>
    </div>
  );
}
