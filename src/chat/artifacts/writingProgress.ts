/** Most artifacts are written by then, in ms. */
const usualTime = 30_000;

/** From 0 to 1: quick at first, nearly still at the usual time, and never at the end. */
export function writingProgress(time: number, usual = usualTime): number {
  const share = Math.max(0, time) / usual; // the phone's clock can be behind the one by which the work began
  if (share <= 0.5) return 3.2 * share ** 2;
  if (share <= 1) return 0.7 + 0.2 * share;
  return 0.9 + (0.1 * Math.log(share)) / Math.log(2 * share);
}
