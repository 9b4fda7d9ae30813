/** "42s", "3m 7s", "1h 5m" */
export function formatElapsedTime(seconds: number): string {
  const [minutes, hours] = [Math.floor(seconds / 60), Math.floor(seconds / 3600)];
  if (minutes < 1) return `${seconds}s`;
  return hours > 0 ? `${hours}h ${minutes % 60}m` : `${minutes}m ${seconds % 60}s`;
}

/** As `formatElapsedTime`, but without a last zero: "2m", "2m 30s", "1h" */
export function formatExpectedTime(seconds: number): string {
  return formatElapsedTime(seconds).replace(/ 0[sm]$/, "");
}
