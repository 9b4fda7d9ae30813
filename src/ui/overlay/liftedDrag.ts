const smallest = 0.8;
/** A finger that is slower, in px per second, doesn't fling. */
const slowest = 50;

/** How a lifted piece looks when it was dragged so far down. Upwards it doesn't move. */
export function liftedBy(distance: number, screenHeight: number) {
  const offset = Math.max(0, distance);
  const scale = Math.max(smallest, (screenHeight - offset) / screenHeight);
  return { offset, scale, showsMenu: scale > 0.9 };
}

/** What becomes of it when the finger lets go: it closes, returns, or swings back. */
export function releaseLifted(scale: number, speed: number): "close" | "return" | "swing" {
  if (Math.abs(speed) < slowest) return scale === smallest ? "close" : "swing";
  return speed > 0 ? "close" : "return";
}
