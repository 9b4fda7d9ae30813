/*
 * Animates a field from its former height to the one its new text gives it, before the browser
 * paints the new height.
 */
import { type RefObject, useLayoutEffect, useRef } from "react";
import { wantsNoMotion } from "../../../ui/controls/wantsNoMotion";

const duration = 200;

/** Lets a field take its time to become as high as its new text needs. */
export function useSmoothHeight(field: RefObject<HTMLElement | null>, text: string): void {
  const last = useRef<{ text: string; height: number }>(undefined);
  useLayoutEffect(() => {
    const element = field.current!;
    if (last.current?.text === text) return;
    // A running animation would falsify offsetHeight, so it ends before the measuring.
    for (const movement of element.getAnimations()) movement.cancel();
    const height = element.offsetHeight;
    const from = last.current?.height ?? height;
    last.current = { text, height };
    // On the first run both heights are equal, so nothing moves.
    if (from === height || wantsNoMotion()) return;
    element.animate({ height: [`${from}px`, `${height}px`] }, duration);
  }, [field, text]);
}
