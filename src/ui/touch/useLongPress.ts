import { type MouseEvent, type PointerEvent, useEffect, useRef } from "react";
import { hapticImpact } from "../../platform/haptics";
import { endPress } from "./press";

const holding = 500;

/**
 * Returns the properties of an element that does something when a finger rests on it, or on a right click. Where one
 * such element lies in another, only the inner one does it.
 */
export function useLongPress(onLongPress: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const cancel = () => clearTimeout(timer.current);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    onPointerDown({ isPrimary, pointerType }: PointerEvent) {
      cancel();
      if (!isPrimary || pointerType === "mouse") return;
      timer.current = setTimeout(() => {
        if (!endPress()) return;
        hapticImpact("medium");
        onLongPress();
      }, holding);
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onContextMenu(event: MouseEvent) {
      if (event.defaultPrevented) return;
      event.preventDefault();
      if ((event.nativeEvent as globalThis.PointerEvent).pointerType !== "touch") onLongPress();
    },
  };
}
