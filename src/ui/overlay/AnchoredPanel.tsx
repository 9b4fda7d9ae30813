import {
  autoUpdate,
  computePosition,
  flip,
  getOverflowAncestors,
  hide,
  offset,
  type Placement,
  shift,
} from "@floating-ui/dom";
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from "react";
import { lineDirection } from "../lineDirection";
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
const mirrored: Partial<Record<string, string>> = { left: "right", right: "left" };

/** Keeps its content beside the anchor while that moves: on the other side when there is no room, and never cut off. */
export function AnchoredPanel({ anchor, placing = belowTheMiddle, onPlaced, children }: AnchoredPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const tellPlaced = useEffectEvent(() => onPlaced?.());
  useLayoutEffect(() => {
    const element = panel.current!;
    const { side = "bottom", shift: [mainAxis, crossAxis] = [0, 0], fixed } = placing;
    return autoUpdate(anchor, element, async () => {
      const rightToLeft = lineDirection(element) < 0;
      const placement = side.replace(/left|right/, (word) => (rightToLeft ? mirrored[word]! : word)) as Placement;
      // A page that still slides in is off the screen: what counts is the room on the page.
      const page = element.parentElement!;
      const rootBoundary = page.getBoundingClientRect();
      const room = { boundary: page, rootBoundary };
      const scrollers = getOverflowAncestors(anchor).filter((each) => each instanceof Element && page.contains(each));
      const onPage = [
        flip({ ...room, crossAxis: "alignment", fallbackStrategy: "initialPlacement" }),
        shift({ ...room, crossAxis: true }),
      ];
      const middleware = [
        offset({ mainAxis, crossAxis }),
        ...(fixed ? [] : onPage),
        hide({ boundary: scrollers as Element[], rootBoundary }),
      ];
      const { x, y, middlewareData } = await computePosition(anchor, element, { placement, middleware });
      element.style.translate = `${x}px ${y}px`;
      element.style.visibility = middlewareData.hide?.referenceHidden ? "hidden" : "";
      tellPlaced();
    });
  }, [anchor, placing]);
  return (
    <div ref={panel} className={styles.panel}>
      {children}
    </div>
  );
}
