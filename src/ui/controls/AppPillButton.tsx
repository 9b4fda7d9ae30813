/*
 * Draws a labelled pill on top of `Tappable`, with an optional icon before the label and a spinner
 * after it while busy. Being busy does not set `disabled`: the tap handler stays in place and
 * swallows the tap, and `aria-busy` tells assistive technology.
 */
import type { ReactNode } from "react";
import { Tappable } from "../touch/Tappable";
import styles from "./AppPillButton.module.css";
import { Spinner } from "./Spinner";

export type ButtonSize = "small" | "medium" | "large";
export type ButtonType = "black" | "secondary" | "error" | "white";

interface AppPillButtonProps {
  label: string;
  size?: ButtonSize;
  type?: ButtonType;
  icon?: ReactNode;
  /** As wide as its content without one. */
  width?: number | string;
  disabled?: boolean;
  /** It keeps its size, shows that it works, and takes no tap. */
  busy?: boolean;
  /**
   * Its result is handed on to `Tappable`. While `busy` is true it isn't called.
   */
  onTap?: () => unknown;
}

export function AppPillButton({
  label,
  size = "medium",
  type = "black",
  icon,
  width,
  disabled,
  busy = false,
  onTap,
}: AppPillButtonProps) {
  return (
    <Tappable
      className={`${styles.button} ${styles[size]} ${styles[type]}`}
      style={{ width }}
      disabled={disabled}
      aria-busy={busy || undefined}
      onTap={onTap && (() => (busy ? undefined : onTap()))}
    >
      {icon}
      <span className={styles.label}>{label}</span>
      {busy && (
        <span className={styles.work}>
          <Spinner size={20} stroke={2} color="currentColor" />
        </span>
      )}
    </Tappable>
  );
}
