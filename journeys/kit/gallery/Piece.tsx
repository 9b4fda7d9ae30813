/*
 * Gives the gallery pages a common frame: Group supplies the top bar and a focusable content area,
 * and Piece a titled section within it.
 */
import type { ReactNode } from "react";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TopBar } from "../../../src/ui/controls/page/TopBar";
import styles from "./Piece.module.css";

export function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <AppPageFrame top={<TopBar title={title} />}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it */}
      <div className={styles.group} tabIndex={0}>
        {children}
      </div>
    </AppPageFrame>
  );
}

interface PieceProps {
  title: string;
  /** Side by side, not below one another. */
  inRow?: boolean;
  children: ReactNode;
}

/**
 * The title serves twice, as the visible heading and as the accessible name that makes the section
 * a named region.
 */
export function Piece({ title, inRow = false, children }: PieceProps) {
  return (
    <section className={styles.piece} aria-label={title}>
      <h2>{title}</h2>
      <div className={inRow ? styles.row : styles.column}>{children}</div>
    </section>
  );
}
