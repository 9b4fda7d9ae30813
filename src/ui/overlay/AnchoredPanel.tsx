import type { Placement } from "@floating-ui/dom";
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from "react";
import styles from "./AnchoredPanel.module.css";

/** Where a panel stands beside its anchor: below its middle unless told otherwise. */
export interface Placing {
  /** "right" is the end of the line. */
  readonly side?: Placement;
  /** Moves it on from there, away from the anchor and along its edge, in px. */
  readonly shift?: readonly [away: number, along: number];
  /** Leaves the panel there even where the screen ends. */
  readonly fixed?: boolean;
}

interface AnchoredPanelProps {
  anchor: Element;
  placing?: Placing | undefined;
  /** It has found its place, or another one. */
  onPlaced?: () => void;
  children: ReactNode;
}

const belowTheMiddle: Placing = {};

/** The first panel needs it, but not the first screen. */
export const loadPlacer = () => import("./keepBeside");

/** Keeps its content beside the anchor while that moves: on the other side when there is no room, and never cut off. */
export function AnchoredPanel({ anchor, placing = belowTheMiddle, onPlaced, children }: AnchoredPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const tellPlaced = useEffectEvent(() => {
    panel.current!.style.opacity = "";
    onPlaced?.();
  });
  useLayoutEffect(() => {
    let letGo: (() => void) | undefined;
    let isGone = false;
    loadPlacer().then(
      ({ keepBeside }) => {
        if (!isGone) letGo = keepBeside(anchor, panel.current!, placing, () => tellPlaced());
      },
      () => isGone || tellPlaced(), // it can be used in the corner, too
    );
    return () => {
      isGone = true;
      letGo?.();
    };
  }, [anchor, placing]);
  return (
    <div ref={panel} className={styles.panel} style={{ opacity: 0 }}>
      {children}
    </div>
  );
}
