import { useTexts } from "../../l10n/useTexts";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import styles from "./BotListSkeleton.module.css";

const widths = ["45%", "60%", "35%", "50%", "40%"];

/** In place of bots that still load. */
export function BotListSkeleton() {
  const text = useTexts();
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
