import type { ComponentProps, KeyboardEvent } from "react";
import { isEnter } from "./isEnter";
import styles from "./TextField.module.css";
import { writingDirection } from "./writingDirection";

export interface TextFieldProps extends Omit<ComponentProps<"input">, "value" | "onChange" | "onSubmit"> {
  value: string;
  onChange: (text: string) => void;
  /** The keyboard's action key. */
  onSubmit?: () => void;
}

/** One line of text. Its name for a screen reader is the label around it, `aria-label`, or else the placeholder. */
export function TextField({ onChange, onSubmit, className = "", ...input }: TextFieldProps) {
  function onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    if (isEnter(event)) onSubmit?.();
  }
  return (
    <input
      type="text"
      dir={writingDirection(input.value)}
      autoComplete="off"
      onKeyDown={onKeyDown}
      {...input}
      className={`${styles.field} ${className}`}
      onChange={(event) => onChange(event.currentTarget.value)}
    />
  );
}
