import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { afterFrame } from "../../platform/frames";
import { showOverlay } from "./showOverlay";
import { useOverlay } from "./useOverlay";

/**
 * Opens a panel below an element by itself, once, when `show` becomes true. Only a tap on the panel closes it. Answers
 * the element's ref.
 */
export function useShowOncePopover<E extends Element>(show: boolean, panel: ReactNode, onShown?: () => void) {
  const anchor = useRef<E>(null);
  const shown = useRef(false);
  const open = useEffectEvent(() => {
    if (!anchor.current || shown.current) return;
    shown.current = true;
    showOverlay(<ClosingPanel>{panel}</ClosingPanel>, { anchor: anchor.current, touchThrough: true, duration: 100 });
    onShown?.();
  });
  useEffect(() => (show ? afterFrame(open) : undefined), [show]);
  return anchor;
}

function ClosingPanel({ children }: { children: ReactNode }) {
  const overlay = useOverlay();
  // biome-ignore lint/a11y/useKeyWithClickEvents: it hides nothing that a keyboard would need
  // biome-ignore lint/a11y/noStaticElementInteractions: the same
  return <div onClick={() => overlay.close()}>{children}</div>;
}
