/** A friendly face that follows from the words. */
export function drawFace(words: string): string {
  // The same words always give the same face. Starting from 7, each letter makes the seed 31 times
  // itself plus the code point: A gives 7 * 31 + 65 = 282. Empty words leave 7.
  const seed = [...words].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 100_003, 7);
  // A different step for each feature lets them vary apart: at seed 282, step 7 gives 40, and 40 %
  // 3 = 1 picks 28 for the corners.
  const pick = (values: readonly number[], step: number) => values[Math.floor(seed / step) % values.length]!;
  const hue = seed % 360;
  const [round, eye, smile] = [pick([16, 28, 40], 7), pick([6, 8, 10], 11), pick([6, 12, 18], 13)];
  const color = (turn: number, light: number) => `hsl(${(hue + turn) % 360} 60% ${light}%)`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="${color(0, 82)}"/>
  <path d="M48 22V12" stroke="${color(200, 40)}" stroke-width="4" stroke-linecap="round"/>
  <circle cx="48" cy="11" r="5" fill="${color(160, 55)}"/>
  <rect x="18" y="22" width="60" height="54" rx="${round / 2 + 6}" fill="${color(200, 40)}"/>
  <circle cx="36" cy="44" r="${eye}" fill="#fff"/>
  <circle cx="60" cy="44" r="${eye}" fill="#fff"/>
  <circle cx="37" cy="45" r="3" fill="#222"/>
  <circle cx="61" cy="45" r="3" fill="#222"/>
  <path d="M36 60q12 ${smile} 24 0" stroke="#fff" stroke-width="4" fill="none" stroke-linecap="round"/>
</svg>`;
}
