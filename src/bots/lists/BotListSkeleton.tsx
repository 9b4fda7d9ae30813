/*
 * Draws shimmering boxes in the shape of the list to come: group chips above cards, or rows with a
 * round picture and a name. Both shapes are a labelled status region, because the boxes hold no
 * text that a screen reader could tell.
 */
import { useTexts } from "../../l10n/useTexts";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import styles from "./BotListSkeleton.module.css";

/**
 * Each entry gives one row or card and is also its React key, so the values must differ. Cards use
 * them only as keys.
 */
const widths = ["45%", "60%", "35%", "50%", "40%"];
const groupWidths = [64, 88, 72, 96];

/** Stands in place of bots that still load: as rows, or as cards below their groups. */
export function BotListSkeleton({ onCards = false }: { onCards?: boolean | undefined }) {
  const text = useTexts();
  if (onCards) {
    return (
      <div className={`${styles.list} ${styles.cards}`} role="status" aria-label={text("loading")}>
        <div className={styles.groups}>
          {groupWidths.map((width) => (
            <ShimmerBox key={width} width={width} height={32} radius={16} />
          ))}
        </div>
        {widths.map((width) => (
          <ShimmerBox key={width} height={102} radius={12} />
        ))}
      </div>
    );
  }
  return (
    <div className={styles.list} role="status" aria-label={text("loading")}>
      {widths.map((width) => (
        <div key={width} className={styles.row}>
          <ShimmerBox width={48} height={48} radius={24} />
          <ShimmerBox width={width} height={16} />
        </div>
      ))}
    </div>
  );
}
