/*
 * Shows a line with the number of memory suggestions, and a tap on it opens them. The step's own
 * data plays no part, which is why the component takes no props.
 */
import { services } from "../../../../foundation/services";
import { useTexts } from "../../../../l10n/useTexts";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { Icon } from "../../../../ui/theme/Icon";
import { useSuggestionCount } from "../../tools/useSuggestionCount";
import styles from "./MemorySuggestionStep.module.css";

/** The answer has touched the memory. It says so while the user has something to decide. */
export function MemorySuggestionStep() {
  const text = useTexts();
  const count = useSuggestionCount();
  // The line also goes away in an answer already shown, once the count has come down to zero.
  if (count === 0) return null;
  return (
    <TapOpacity className={styles.step} onTap={() => services.showMemorySuggestions()}>
      <Icon name="v5/line/light" size={20} />
      {text("memoryUpdated")}
      <span className={styles.tag}>
        {text("memorySuggestion")} {count}
        <Icon name="v5/line/arrow_right" size={12} />
      </span>
    </TapOpacity>
  );
}
