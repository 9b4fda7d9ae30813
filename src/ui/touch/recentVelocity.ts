export interface FingerMove {
  readonly x: number;
  readonly y: number;
  readonly time: number;
}

/** In milliseconds. What the finger did before doesn't count. */
const recent = 100;

/** How fast a finger is when it is lifted, in px per second. One that has come to rest has no speed. */
export function recentVelocity(moves: readonly FingerMove[], now: number): { x: number; y: number } {
  const firstRecent = moves.findIndex(({ time }) => now - time < recent);
  const first = moves[Math.min(firstRecent, moves.length - 2)]; // a busy browser may report only one
  const last = moves.at(-1);
  if (firstRecent < 0 || !first || !last || first.time === last.time) return { x: 0, y: 0 };
  const seconds = (last.time - first.time) / 1000;
  return { x: (last.x - first.x) / seconds, y: (last.y - first.y) / seconds };
}
