import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../theme/Icon";
import { ClearableTextField } from "./ClearableTextField";
import styles from "./SearchField.module.css";
import type { TextFieldProps } from "./TextField";

/** A text field with a magnifier, and a cross while there is something to clear. */
export function SearchField({ className = "", ...input }: TextFieldProps) {
  const text = useTexts();
  return (
    <div className={`${styles.search} ${className}`}>
      <ClearableTextField type="search" enterKeyHint="search" placeholder={text("search")} crossSize={18} {...input} />
      <Icon name="v3/line/search" size={20} className={styles.icon} />
    </div>
  );
}
