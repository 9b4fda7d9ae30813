/** How high the bars of a recording are, from 0 to 1: low at the ends, high in the middle, never quite still. */
export function waveformLevels(count: number, level: number, random = Math.random): number[] {
  const levels = new Array<number>(Math.max(0, count)).fill(0);
  if (level <= 0 || count < 2) return levels;
  const middle = Math.round(count / 2);
  for (let bar = 0; bar < count; bar++) {
    const share = (level * bar ** 2) / middle ** 2;
    levels[bar] = bar <= middle ? Math.max(share + (random() * share) / 2, 0.1) : levels[2 * middle - bar]!;
  }
  return levels;
}
