/*
 * Names the colours of a photo by giving each pixel that readPhoto returns the nearest name in a
 * fixed table and counting the names.
 */
import { readPhoto } from "../images/photos/readPhoto";

const names = {
  black: [20, 20, 20],
  grey: [128, 128, 128],
  "light grey": [185, 185, 185],
  white: [240, 240, 240],
  red: [200, 40, 40],
  orange: [235, 135, 40],
  yellow: [235, 215, 70],
  green: [70, 150, 70],
  blue: [60, 110, 200],
  purple: [130, 70, 180],
  pink: [235, 150, 180],
  beige: [225, 205, 170],
  brown: [120, 80, 45],
} as const;

const nameOf = (colour: readonly number[]) => {
  // Straight distance between two colours: 30, 20, 20 is 10 away from black.
  const distance = (other: readonly number[]) => Math.hypot(...other.map((part, index) => part - colour[index]!));
  return Object.entries(names).reduce((nearest, entry) =>
    distance(entry[1]) < distance(nearest[1]) ? entry : nearest,
  )[0];
};

/** The names of a photo's colours, the most frequent one first. None for a kind of file that can't be read. */
export default function readColours(file: Uint8Array): string[] {
  const photo = readPhoto(file, 48);
  if (!photo) return [];
  const counts = new Map<string, number>();
  // Four bytes stand for one pixel; the first three are compared and the fourth is left out.
  for (let at = 0; at < photo.data.length; at += 4) {
    const name = nameOf([...photo.data.subarray(at, at + 3)]);
    counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  // Names with equal counts keep the order in which they were first met.
  return [...counts].sort(([, left], [, right]) => right - left).map(([name]) => name);
}
