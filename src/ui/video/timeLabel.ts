/** "01:05", and from one hour on "01:02:03". */
export function timeLabel(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  // 3,723,000 ms are 3723 s: 62 % 60 gives 2 minutes, and 3 seconds remain.
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60];
  if (seconds >= 3600) parts.unshift(Math.floor(seconds / 3600));
  return parts.map((part) => String(part).padStart(2, "0")).join(":");
}
