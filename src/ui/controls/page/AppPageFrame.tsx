import type { ReactNode } from "react";
import styles from "./AppPageFrame.module.css";

interface AppPageFrameProps {
  /** As a rule a `TopBar`. */
  top?: ReactNode;
  /** A colour of the theme. */
  background?: string;
  children: ReactNode;
}

/** What every page stands in: clear of the screen's edges, its bar on top, and its body in the room that is left. */
export function AppPageFrame({ top, background, children }: AppPageFrameProps) {
  return (
    <div className={styles.frame} style={{ background }}>
      {top}
      <main className={styles.body}>{children}</main>
    </div>
  );
}
