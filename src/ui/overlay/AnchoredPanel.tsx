import { autoUpdate } from "@floating-ui/dom";
import { type ReactNode, useLayoutEffect, useRef } from "react";
import styles from "./AnchoredPanel.module.css";
import { type Placing, placePanel } from "./placePanel";

const belowTheMiddle: Placing = { panel: [0, -1], anchor: [0, 1] };

interface AnchoredPanelProps {
  anchor: Element;
  placing: Placing | undefined;
  children: ReactNode;
}

/** Keeps its content beside the anchor while that moves. */
export function AnchoredPanel({ anchor, placing = belowTheMiddle, children }: AnchoredPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const element = panel.current!;
    return autoUpdate(anchor, element, () => {
      const view = element.parentElement!.getBoundingClientRect();
      const size = { width: element.offsetWidth, height: element.offsetHeight };
      const rightToLeft = getComputedStyle(element).direction === "rtl";
      const { x, y } = placePanel(view, anchor.getBoundingClientRect(), size, placing, rightToLeft);
      element.style.translate = `${x}px ${y}px`;
    });
  }, [anchor, placing]);
  return (
    <div ref={panel} className={styles.panel}>
      {children}
    </div>
  );
}
