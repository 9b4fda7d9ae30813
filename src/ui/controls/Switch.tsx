import { Tappable } from "../touch/Tappable";
import styles from "./Switch.module.css";

interface SwitchProps {
  on: boolean;
  onChange?: (on: boolean) => unknown;
  /** What it switches, for a screen reader. */
  ariaLabel: string;
  disabled?: boolean;
}

export function Switch({ on, onChange, ariaLabel, disabled }: SwitchProps) {
  return (
    <Tappable
      role="switch"
      aria-checked={on}
      ariaLabel={ariaLabel}
      className={styles.track}
      disabled={disabled}
      onTap={onChange && (() => onChange(!on))}
    />
  );
}
