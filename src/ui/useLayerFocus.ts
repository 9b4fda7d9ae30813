import { type FocusEvent, useLayoutEffect, useRef } from "react";
import { isTouched } from "./touch/press";

/**
 * Moves the focus into a layer (a page, a sheet, a dialog) when it becomes the topmost one, and back to where it was
 * when it is the topmost one again. Takes the properties that it returns for the layer's element.
 */
export function useLayerFocus(onTop: boolean) {
  const layer = useRef<HTMLDivElement>(null);
  const last = useRef<HTMLElement>(undefined);
  useLayoutEffect(() => {
    if (!onTop || layer.current?.contains(document.activeElement)) return;
    const target = last.current?.isConnected ? last.current : layer.current;
    // Browsers draw a ring around it where a key was used before, though that was only to write something.
    target?.focus({ preventScroll: true, ...(isTouched() && { focusVisible: false }) });
  }, [onTop]);
  const onFocus = (event: FocusEvent<HTMLElement>) => {
    last.current = event.target;
  };
  // A field that was left for nothing else, such as one whose keyboard was closed, doesn't get the focus again.
  const onBlur = ({ relatedTarget }: FocusEvent<HTMLElement>) => {
    if (!relatedTarget) last.current = undefined;
  };
  return { ref: layer, tabIndex: -1, onFocus, onBlur };
}
