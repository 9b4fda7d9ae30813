import { useTexts } from "../../../l10n/useTexts";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./TemporaryChatNote.module.css";

/** In place of the persona's greeting: what is said here is not kept. */
export function TemporaryChatNote() {
  const text = useTexts();
  return (
    <div className={styles.note}>
      <div className={styles.sign}>
        <Icon name="v5/line/temporary_off" size={54} />
      </div>
      <h2 className={styles.title}>{text("temporaryChat")}</h2>
      <p className={styles.explanation}>{text("temporaryChatExplanation")}</p>
    </div>
  );
}
