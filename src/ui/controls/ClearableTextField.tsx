/*
 * Wraps `TextField` and adds a cross whenever the value is not empty. The text belongs to the
 * caller: clearing only reports an empty string through `onChange`, and the cross goes once that
 * comes back as `value`.
 */
import { type CSSProperties, useRef } from "react";
import { useTexts } from "../../l10n/useTexts";
import styles from "./ClearableTextField.module.css";
import { SizedAssetIcon } from "./SizedAssetIcon";
import { TextField, type TextFieldProps } from "./TextField";

interface ClearableTextFieldProps extends TextFieldProps {
  /** In px. */
  crossSize?: number;
}

/** A text field with a cross while there is something to clear. */
export function ClearableTextField({ crossSize = 20, className = "", ...input }: ClearableTextFieldProps) {
  const text = useTexts();
  const box = useRef<HTMLDivElement>(null);
  // With the default cross of 20 this is 44 px, used for both the tap box and `--room`.
  const room = crossSize + 24; // 12 px around the cross belong to it

  function clear() {
    input.onChange("");
    // The tapped cross disappears with the text, so the focus goes back to the input.
    box.current?.querySelector("input")?.focus();
  }
  return (
    <div ref={box} className={`${styles.box} ${className}`} style={{ "--room": `${room}px` } as CSSProperties}>
      <TextField {...input} className={styles.field} />
      {input.value && (
        <SizedAssetIcon
          name="v3/fill/close_circle"
          ariaLabel={text("clearInput")}
          iconSize={crossSize}
          boxSize={room}
          className={styles.clear}
          onTap={clear}
        />
      )}
    </div>
  );
}
