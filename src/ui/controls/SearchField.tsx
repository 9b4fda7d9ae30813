import { useRef } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../theme/Icon";
import styles from "./SearchField.module.css";
import { SizedAssetIcon } from "./SizedAssetIcon";
import { TextField, type TextFieldProps } from "./TextField";

/** A text field with a magnifier, and a cross while there is something to clear. */
export function SearchField({ onChange, className = "", ...input }: TextFieldProps) {
  const text = useTexts();
  const box = useRef<HTMLDivElement>(null);

  function clear() {
    onChange("");
    box.current?.querySelector("input")?.focus();
  }
  return (
    <div ref={box} className={`${styles.search} ${className}`}>
      <Icon name="v3/line/search" size={20} className={styles.icon} />
      <TextField
        type="search"
        enterKeyHint="search"
        placeholder={text("search")}
        {...input}
        className={styles.field}
        onChange={onChange}
      />
      {input.value && (
        <SizedAssetIcon
          name="v3/fill/close_circle_white"
          ariaLabel={text("clearInput")}
          iconSize={18}
          boxSize={40}
          className={styles.clear}
          onTap={clear}
        />
      )}
    </div>
  );
}
