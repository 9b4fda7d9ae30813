import type { ComponentProps, CSSProperties } from "react";
import styles from "./GrowingTextField.module.css";
import fieldStyles from "./TextField.module.css";
import { writingDirection } from "./writingDirection";

interface GrowingTextFieldProps extends Omit<ComponentProps<"textarea">, "value" | "onChange" | "rows"> {
  value: string;
  onChange: (text: string) => void;
  minLines?: number;
  /** With more lines than that the text scrolls in its field. */
  maxLines?: number;
}

/** Many lines of text in a field that is as high as they are. */
export function GrowingTextField({
  onChange,
  minLines = 1,
  maxLines = 8,
  className = "",
  style,
  ...textarea
}: GrowingTextFieldProps) {
  return (
    <textarea
      dir={writingDirection(textarea.value)}
      {...textarea}
      rows={minLines}
      className={`${fieldStyles.field} ${styles.growing} ${className}`}
      style={{ "--minLines": minLines, "--maxLines": maxLines, ...style } as CSSProperties}
      onChange={(event) => onChange(event.currentTarget.value)}
    />
  );
}
