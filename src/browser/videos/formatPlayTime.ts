/** Minutes and seconds of a player, as "1:05". */
export function formatPlayTime(seconds: number): string {
  const whole = Math.round(seconds);
  return `${Math.trunc(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
}
