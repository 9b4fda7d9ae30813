import { type MouseEvent, type PointerEvent, useEffect, useRef } from "react";
import { hapticImpact } from "../controls/haptics";

const holding = 500;
const slop = 10;

/** Answers the properties of an element that does something when a finger rests on it, or on a right click. */
export function useLongPress(onLongPress: () => void) {
  const press = useRef<{ x: number; y: number; timer: ReturnType<typeof setTimeout> }>(undefined);
  const cancel = () => clearTimeout(press.current?.timer);
  useEffect(() => () => clearTimeout(press.current?.timer), []);
  return {
    onPointerDown({ isPrimary, pointerType, clientX: x, clientY: y }: PointerEvent) {
      cancel();
      if (!isPrimary || pointerType === "mouse") return;
      const timer = setTimeout(() => {
        hapticImpact("medium");
        onLongPress();
      }, holding);
      press.current = { x, y, timer };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (press.current && Math.hypot(clientX - press.current.x, clientY - press.current.y) > slop) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      if ((event.nativeEvent as globalThis.PointerEvent).pointerType !== "touch") onLongPress();
    },
  };
}
