import { type ReactNode, useRef } from "react";
import { Icon } from "../../theme/Icon";
import styles from "./SwipeAwayRow.module.css";

interface SwipeAwayRowProps {
  /** The row has been swiped through to the end. */
  onAway: () => void;
  children: ReactNode;
}

/** A row that goes when it is swiped all the way to the start. The browser itself does the moving. */
export function SwipeAwayRow({ onAway, children }: SwipeAwayRowProps) {
  const isAway = useRef(false);
  return (
    <div
      className={styles.row}
      onScroll={({ currentTarget: { scrollLeft, clientWidth } }) => {
        if (isAway.current || Math.abs(scrollLeft) < clientWidth - 1) return;
        isAway.current = true;
        onAway();
      }}
    >
      <div className={styles.content}>{children}</div>
      <div className={styles.behind}>
        <Icon name="v3/line/delete" size={20} className={styles.icon} />
      </div>
    </div>
  );
}
