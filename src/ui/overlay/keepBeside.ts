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
import { lineDirection } from "../lineDirection";
import type { Placing } from "./AnchoredPanel";

/** How far a panel stays from the edges of the screen, in px. */
const padding = 16;
const mirrored: Partial<Record<string, string>> = { left: "right", right: "left" };

/**
 * Keeps the panel beside the anchor while that moves, and tells of each new place. Returns a function that lets go of
 * it.
 */
export function keepBeside(anchor: Element, panel: HTMLElement, placing: Placing, onPlaced: () => void): () => void {
  const { side = "bottom", shift: [mainAxis, crossAxis] = [0, 0], fixed } = placing;
  return autoUpdate(anchor, panel, async () => {
    const rightToLeft = lineDirection(panel) < 0;
    const placement = side.replace(/left|right/, (word) => (rightToLeft ? mirrored[word]! : word)) as Placement;
    // A page that still slides in is off the screen: what counts is the room on the page.
    const page = panel.parentElement!;
    const rootBoundary = page.getBoundingClientRect();
    const room = { boundary: page, rootBoundary };
    const scrollers = getOverflowAncestors(anchor).filter((each) => each instanceof Element && page.contains(each));
    const onPage = [
      flip({ ...room, crossAxis: "alignment", fallbackStrategy: "initialPlacement" }),
      shift({ ...room, crossAxis: true, padding }),
    ];
    const middleware = [
      offset({ mainAxis, crossAxis }),
      ...(fixed ? [] : onPage),
      hide({ boundary: scrollers as Element[], rootBoundary }),
    ];
    const { x, y, middlewareData } = await computePosition(anchor, panel, { placement, middleware });
    panel.style.translate = `${x}px ${y}px`;
    panel.style.visibility = middlewareData.hide?.referenceHidden ? "hidden" : "";
    onPlaced();
  });
}
