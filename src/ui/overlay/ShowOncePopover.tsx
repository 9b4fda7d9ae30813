import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { afterFrame } from "../../platform/frames";
import { AnchoredPanel, type Placing } from "./AnchoredPanel";
import styles from "./ShowOncePopover.module.css";

interface ShowOncePopoverProps {
  show: boolean;
  panel: ReactNode;
  placing?: Placing | undefined;
  onShown?: () => void;
  /** The panel has found its place beside this element, or another one. */
  onPlaced?: (anchor: Element) => void;
  /** What the panel belongs to. */
  children: ReactNode;
}

/**
 * A panel that opens by itself, once, when `show` becomes true, and closes when it is tapped. It is a part of its page:
 * it moves along with that, lies below what covers it, and goes when its anchor goes.
 */
export function ShowOncePopover({ show, panel, placing, onShown, onPlaced, children }: ShowOncePopoverProps) {
  const anchor = useRef<HTMLDivElement>(null);
  const [state, setState] = useState<"waiting" | "open" | "closed">("waiting");
  const open = useEffectEvent(() => {
    if (state !== "waiting") return;
    setState("open");
    onShown?.();
  });
  useEffect(() => (show ? afterFrame(open) : undefined), [show]);
  return (
    <>
      <div ref={anchor}>{children}</div>
      {state === "open" &&
        createPortal(
          <AnchoredPanel anchor={anchor.current!} placing={placing} onPlaced={() => onPlaced?.(anchor.current!)}>
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: it hides nothing that a keyboard would need */}
            {/* biome-ignore lint/a11y/noStaticElementInteractions: the same */}
            <div
              className={styles.panel}
              onClick={(event) => {
                event.stopPropagation(); // what it belongs to may be a button
                setState("closed");
              }}
            >
              {panel}
            </div>
          </AnchoredPanel>,
          anchor.current!.closest("[data-motion]")!,
        )}
    </>
  );
}
