/** Numbers from 0 to 1. */
export type Dice = () => number;

/** Its throws depend on the seed alone, so that the same wish always gives the same picture. */
export function diceOf(seed: number): Dice {
  let state = seed | 0;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Soft hills of chance, from 0 to 1: in layers, each half as large as the one before. */
export type Noise = (x: number, y?: number, layers?: number) => number;

export function noiseOf(dice: Dice): Noise {
  const side = 256;
  const heights = Float32Array.from({ length: side * side }, dice);
  const last = side - 1;
  return (x, y = 0, layers = 1) => {
    let sum = 0;
    let share = 0.5;
    for (let layer = 0; layer < layers; layer++, share /= 2) {
      const [left, top] = [Math.floor(x), Math.floor(y)];
      const [u, v] = [x - left, y - top];
      const [row, nextRow] = [(top & last) * side, ((top + 1) & last) * side];
      const [column, nextColumn] = [left & last, (left + 1) & last];
      const across = u * u * (3 - 2 * u);
      const above = heights[row + column]! + (heights[row + nextColumn]! - heights[row + column]!) * across;
      const below = heights[nextRow + column]! + (heights[nextRow + nextColumn]! - heights[nextRow + column]!) * across;
      sum += (above + (below - above) * v * v * (3 - 2 * v)) * share;
      x = x * 2 + 17.3;
      y = y * 2 + 9.1;
    }
    return sum / (1 - 0.5 ** layers);
  };
}
