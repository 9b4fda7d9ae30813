import type { CSSProperties } from "react";
import styles from "./Slider.module.css";

interface SliderProps {
  value: number;
  min?: number;
  max?: number;
  onChange: (value: number) => void;
  /** What it sets, for a screen reader. */
  ariaLabel: string;
  disabled?: boolean;
}

/** Hands on every value on the way, without steps. */
export function Slider({ value, min = 0, max = 1, onChange, ariaLabel, disabled }: SliderProps) {
  const filled = max > min ? (value - min) / (max - min) : 0;
  return (
    <input
      type="range"
      className={styles.slider}
      style={{ "--filled": filled } as CSSProperties}
      min={min}
      max={max}
      step="any"
      value={value}
      aria-label={ariaLabel}
      disabled={disabled}
      onChange={(event) => onChange(event.currentTarget.valueAsNumber)}
    />
  );
}
