/*
 * Draws a text and an arrow as one tappable chip, and leaves what the tap does to its owner.
 */
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./QuestionChip.module.css";

interface QuestionChipProps {
  text: string;
  /**
   * Gets no argument, so the caller binds the question into it.
   */
  onTap: () => void;
}

/** A question that a tap asks. */
export function QuestionChip({ text, onTap }: QuestionChipProps) {
  return (
    <TapOpacity className={styles.chip} onTap={onTap}>
      <span className={styles.text} dir="auto">
        {text}
      </span>
      <Icon name="v5/line/arrow_right" size={16} />
    </TapOpacity>
  );
}
