import type { CSSProperties, ReactNode } from "react";
import styles from "./ResultBox.module.css";

interface ResultBoxProps {
  /** Width divided by height. */
  aspectRatio?: number | undefined;
  /** There are words in it. Where there is little height they need the whole width. */
  hasWords?: boolean;
  children: ReactNode;
}

/** Holds a result, or what stands in its place, in its shape: as large as the room around it lets it be. */
export function ResultBox({ aspectRatio = 1, hasWords = false, children }: ResultBoxProps) {
  return (
    <div className={styles.room}>
      <div
        className={styles.box}
        style={{ "--ratio": aspectRatio } as CSSProperties}
        data-words={hasWords ? "" : undefined}
      >
        {children}
      </div>
    </div>
  );
}
