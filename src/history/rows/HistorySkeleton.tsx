/*
 * Draws a fixed set of shimmering bars, announced to screen readers as one loading status.
 */
import { useTexts } from "../../l10n/useTexts";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import styles from "./HistorySkeleton.module.css";

/**
 * These serve as React keys as well, so no two may be equal.
 */
const widths = ["70%", "45%", "85%", "60%", "75%"];

/** In place of conversations that still load. */
export function HistorySkeleton() {
  const text = useTexts();
  return (
    <div className={styles.rows} role="status" aria-label={text("loading")}>
      {widths.map((width) => (
        <ShimmerBox key={width} width={width} height={16} />
      ))}
    </div>
  );
}
