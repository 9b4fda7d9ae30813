/**
 * Shortens a count by cutting digits off, so it never rounds up; `find` needs the steps from large
 * to small.
 */
const steps = [
  [1_000_000_000, "B"],
  [1_000_000, "M"],
  [1000, "K"],
] as const;

/** A large number in short: 345 becomes "300+", 12,345 becomes "12K+". */
export function formatChatCount(count: number): string {
  const step = steps.find(([size]) => count >= size);
  if (step) return `${Math.trunc(count / step[0])}${step[1]}+`;
  if (count < 10) return String(count);
  // 57 is cut to tens, "50+", and 999 to hundreds, "900+".
  const unit = count < 100 ? 10 : 100;
  return `${Math.trunc(count / unit) * unit}+`;
}
