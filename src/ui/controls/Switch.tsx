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
      className={styles.switch}
      disabled={disabled}
      onTap={onChange && (() => onChange(!on))}
    >
      <SwitchTrack on={on} />
    </Tappable>
  );
}

/** Only the drawing, for a row that is the switch itself. */
export function SwitchTrack({ on }: { on: boolean }) {
  return <span className={`${styles.track} ${on ? styles.on : ""}`} />;
}
