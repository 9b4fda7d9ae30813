import { endPress } from "./press";
import { type FingerMove, recentVelocity } from "./recentVelocity";

interface DragRules {
  readonly axis: "x" | "y";
  /**
   * Asked when the finger sets out along the axis: 1 is to the right or down. Without a yes the finger stays with the
   * browser and with what else follows it.
   */
  takes(way: 1 | -1, start: Touch): boolean;
  /** A finger that scrolls is asked for again and again, so that it can go on where the content ends. */
  readonly takesScrolling?: boolean;
  /** How far the finger has gone since it was taken, in px. */
  onMove(distance: number): void;
  /** It was lifted, at this speed in px per second. */
  onEnd(distance: number, speed: number): void;
}

/** Lets one finger drag something along one axis. Returns a function that stops that. */
export function followDrag(area: HTMLElement, { axis, takes, takesScrolling, onMove, onEnd }: DragRules): () => void {
  const along = axis === "x" ? "clientX" : "clientY";
  const across = axis === "x" ? "clientY" : "clientX";
  let start: Touch | undefined;
  /** Where the finger was taken. */
  let origin: number | undefined;
  let moves: FingerMove[] = [];

  const end = (speed: number) => {
    const last = moves.at(-1);
    if (origin !== undefined && last) onEnd(last[axis] - origin, speed);
    start = undefined;
    origin = undefined;
  };
  const onTouchStart = ({ touches }: TouchEvent) => {
    end(0); // a second finger is another gesture
    moves = [];
    start = touches.length === 1 ? touches[0] : undefined;
  };
  const onTouchMove = (event: TouchEvent) => {
    const touch = event.touches[0];
    if (!start || !touch) return;
    const before = moves.at(-1)?.[axis] ?? start[along];
    moves.push({ x: touch.clientX, y: touch.clientY, time: event.timeStamp });
    if (origin === undefined) {
      const step = touch[along] - before;
      const [way, aside] = [Math.abs(touch[along] - start[along]), Math.abs(touch[across] - start[across])];
      if (way === 0 && aside === 0) return;
      const scrolls = !event.cancelable;
      const free = aside < way && (!scrolls || takesScrolling) && !event.defaultPrevented;
      if (!free || step === 0 || !takes(step > 0 ? 1 : -1, start)) {
        if (!free || !takesScrolling) start = undefined;
        return;
      }
      origin = before;
      endPress();
    }
    if (event.cancelable) event.preventDefault();
    onMove(touch[along] - origin);
  };
  const onTouchEnd = ({ type, timeStamp }: TouchEvent) =>
    end(type === "touchend" ? recentVelocity(moves, timeStamp)[axis] : 0);

  area.addEventListener("touchstart", onTouchStart, { passive: true });
  area.addEventListener("touchmove", onTouchMove, { passive: false });
  area.addEventListener("touchend", onTouchEnd);
  area.addEventListener("touchcancel", onTouchEnd);
  return () => {
    area.removeEventListener("touchstart", onTouchStart);
    area.removeEventListener("touchmove", onTouchMove);
    area.removeEventListener("touchend", onTouchEnd);
    area.removeEventListener("touchcancel", onTouchEnd);
  };
}

/**
 * Whether something between the finger and the area wants this movement for itself: it can still scroll that way, or it
 * follows fingers, as its `touch-action` tells.
 */
export function contentTakes(target: EventTarget, area: HTMLElement, axis: "x" | "y", way: 1 | -1): boolean {
  for (let element = target as Element | null; element && element !== area; element = element.parentElement) {
    const { touchAction, overflowX, overflowY, direction } = getComputedStyle(element);
    if (element.matches("input[type=range]")) return true;
    if (touchAction !== "auto" && touchAction !== "manipulation" && !touchAction.includes(`pan-${axis}`)) return true;
    if (!/auto|scroll/.test(axis === "x" ? overflowX : overflowY)) continue;
    const [position, length] =
      axis === "x"
        ? [element.scrollLeft, element.scrollWidth - element.clientWidth]
        : [element.scrollTop, element.scrollHeight - element.clientHeight];
    // From right to left the positions run from 0 down.
    const [first, last] = axis === "x" && direction === "rtl" ? [-length, 0] : [0, length];
    if (way > 0 ? position > first + 1 : position < last - 1) return true;
  }
  return false;
}
