import type { ReactNode } from "react";
import { Tappable } from "../touch/Tappable";
import styles from "./AppPillButton.module.css";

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
  onTap?: () => unknown;
}

export function AppPillButton({
  label,
  size = "medium",
  type = "black",
  icon,
  width,
  disabled,
  onTap,
}: AppPillButtonProps) {
  return (
    <Tappable
      className={`${styles.button} ${styles[size]} ${styles[type]}`}
      style={{ width }}
      disabled={disabled}
      onTap={onTap}
    >
      {icon}
      <span className={styles.label}>{label}</span>
    </Tappable>
  );
}
