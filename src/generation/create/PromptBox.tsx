import type { ReactNode } from "react";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import styles from "./PromptBox.module.css";

interface PromptBoxProps {
  text: string;
  onChange: (text: string) => void;
  hint: string;
  onFocus?: () => void;
  /** Stands over the words. */
  above?: ReactNode;
  /** Buttons before and after the words. */
  leading?: ReactNode;
  trailing?: ReactNode;
}

/** The field for the words that describe a picture or video, in its rounded box. */
export function PromptBox({ text, onChange, hint, onFocus, above, leading, trailing }: PromptBoxProps) {
  return (
    <div className={styles.box}>
      {above}
      <div className={styles.row}>
        {leading}
        <GrowingTextField
          className={styles.field}
          value={text}
          onChange={onChange}
          onFocus={onFocus}
          placeholder={hint}
          aria-label={hint}
          maxLines={3}
        />
        {trailing}
      </div>
    </div>
  );
}
