import { useTexts } from "../../l10n/useTexts";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import styles from "./showMemoryGuide.module.css";

/** Tells what the memory is for. */
export function showMemoryGuide(): void {
  void showAppSheet(<MemoryGuideSheet />, { showHandle: true });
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
