import { ShimmerBox } from "../../../ui/controls/ShimmerBox";
import styles from "./GreetingPlaceholder.module.css";

/** In place of the words of a bot that is still being looked up. */
export function GreetingPlaceholder({ hasAvatar }: { hasAvatar: boolean }) {
  return (
    <div className={styles.greeting}>
      {!hasAvatar && (
        <div className={styles.avatar}>
          <ShimmerBox width={80} height={80} radius={40} />
        </div>
      )}
      <ShimmerBox height={16} />
      <ShimmerBox width="47%" height={16} />
    </div>
  );
}
