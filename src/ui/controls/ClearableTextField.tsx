import { useRef } from "react";
import { useTexts } from "../../l10n/useTexts";
import styles from "./ClearableTextField.module.css";
import { SizedAssetIcon } from "./SizedAssetIcon";
import { TextField, type TextFieldProps } from "./TextField";

/** A text field with a cross while there is something to clear. */
export function ClearableTextField({ className = "", ...input }: TextFieldProps) {
  const text = useTexts();
  const box = useRef<HTMLDivElement>(null);

  function clear() {
    input.onChange("");
    box.current?.querySelector("input")?.focus();
  }
  return (
    <div ref={box} className={`${styles.box} ${className}`}>
      <TextField {...input} className={styles.field} />
      {input.value && (
        <SizedAssetIcon
          name="v3/fill/close_circle"
          ariaLabel={text("clearInput")}
          iconSize={20}
          boxSize={44}
          className={styles.clear}
          onTap={clear}
        />
      )}
    </div>
  );
}
