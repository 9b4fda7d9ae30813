/*
 * Shows a small spinner beside a label with its progress as a whole percentage, so 0.426 reads as
 * 43%; values outside the range aren't clamped.
 */
import styles from "./ProgressPercentLabel.module.css";
import { Spinner } from "./Spinner";

interface ProgressPercentLabelProps {
  label: string;
  /** From 0 to 1. */
  progress: number;
  color?: string;
}

export function ProgressPercentLabel({ label, progress, color }: ProgressPercentLabelProps) {
  return (
    <div className={styles.row}>
      <Spinner size={16} stroke={1.5} color={color} />
      <span>{`${label} (${Math.round(progress * 100)}%)`}</span>
    </div>
  );
}
