/*
 * Draws a ring with a gap as an SVG centred on the origin, announced as loading.
 */
import { useTexts } from "../../l10n/useTexts";
import styles from "./Spinner.module.css";

interface SpinnerProps {
  size?: number;
  stroke?: number;
  /** The brand's fill colour without one. */
  color?: string;
}

export function Spinner({ size = 36, stroke = 3, color }: SpinnerProps) {
  const text = useTexts();
  // Half the stroke lies outside the radius: 36 and 3 give 16.5, and 16.5 + 1.5 just fills the
  // box.
  const radius = (size - stroke) / 2;
  return (
    <svg
      className={styles.spinner}
      style={{ color }}
      width={size}
      height={size}
      viewBox={`${-size / 2} ${-size / 2} ${size} ${size}`}
      role="img"
      aria-label={text("commonLoading")}
    >
      <circle r={radius} strokeWidth={stroke} pathLength={100} strokeDasharray="72 28" />
    </svg>
  );
}
