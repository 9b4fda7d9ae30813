/** Pixels in rows, four bytes each: red, green, blue, and how much of it is there. */
export interface Picture {
  readonly data: Uint8ClampedArray | Uint8Array;
  readonly width: number;
  readonly height: number;
}

/** Red, green and blue, from 0 to 255. */
export type Colour = readonly [number, number, number];

export const emptyPicture = (width: number, height: number): Picture => ({
  data: new Uint8ClampedArray(width * height * 4),
  width,
  height,
});

export const clamp = (value: number, low = 0, high = 1): number => Math.min(Math.max(value, low), high);

export function mix(one: Colour, other: Colour, share: number): Colour {
  return [
    one[0] + (other[0] - one[0]) * share,
    one[1] + (other[1] - one[1]) * share,
    one[2] + (other[2] - one[2]) * share,
  ];
}

export const black: Colour = [0, 0, 0];
export const white: Colour = [255, 255, 255];
