import { type RefObject, useEffect, useEffectEvent } from "react";
import { type FingerMove, recentVelocity } from "../touch/recentVelocity";

/** The sheet closes once it has lost this share of its height, or when it is let go faster than this (px/s). */
const lostHeight = 0.2;
const flingSpeed = 500;

function scrollerAt(target: EventTarget | null, sheet: HTMLElement): HTMLElement | undefined {
  for (let element = target as HTMLElement | null; element && element !== sheet; element = element.parentElement) {
    const scrolls = element.scrollHeight > element.clientHeight;
    if (scrolls && /auto|scroll/.test(getComputedStyle(element).overflowY)) return element;
  }
  return undefined;
}

/** Lets a finger drag a sheet down and away by anything in it. What scrolls must have reached its top first. */
export function useDragToDismiss(sheet: RefObject<HTMLElement | null>, dismiss: () => void): void {
  const onDismiss = useEffectEvent(dismiss);

  useEffect(() => {
    const element = sheet.current!;
    let scroller: HTMLElement | undefined;
    let start: Touch | undefined;
    let offset = 0;
    let moves: FingerMove[] = [];

    const release = (closes: boolean) => {
      start = undefined;
      offset = 0;
      // The style sheet moves it on from here, to its place or out of the screen.
      element.style.removeProperty("transition");
      element.style.removeProperty("transform");
      if (closes) onDismiss();
    };
    const onStart = (event: TouchEvent) => {
      start = event.touches.length === 1 ? event.touches[0] : undefined;
      scroller = scrollerAt(event.target, element);
      moves = [];
    };
    const onMove = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const delta = touch.clientY - (moves.at(-1)?.y ?? start.clientY);
      moves.push({ x: touch.clientX, y: touch.clientY, time: event.timeStamp });
      if (offset === 0) {
        const sideways = Math.abs(touch.clientX - start.clientX) > Math.abs(touch.clientY - start.clientY);
        if (delta <= 0 || sideways || (scroller && scroller.scrollTop > 0)) return;
      }
      if (event.cancelable) event.preventDefault();
      offset = Math.max(0, offset + delta);
      element.style.transition = "none";
      element.style.transform = `translateY(${offset}px)`;
      if (offset > element.offsetHeight * lostHeight) release(true);
    };
    const onEnd = (event: TouchEvent) => {
      if (!start || offset === 0) return;
      release(recentVelocity(moves, event.timeStamp).y > flingSpeed);
    };

    element.addEventListener("touchstart", onStart, { passive: true });
    element.addEventListener("touchmove", onMove, { passive: false });
    element.addEventListener("touchend", onEnd);
    element.addEventListener("touchcancel", onEnd);
    return () => {
      element.removeEventListener("touchstart", onStart);
      element.removeEventListener("touchmove", onMove);
      element.removeEventListener("touchend", onEnd);
      element.removeEventListener("touchcancel", onEnd);
    };
  }, [sheet]);
}
