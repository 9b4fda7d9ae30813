import { type Colour, clamp, type Picture } from "./Picture";

/** A closed line: x, y, x, y and so on. */
export type Outline = ArrayLike<number>;

/** A round or flat one. Filled together with a larger one, an inner one that runs the other way round is a hole. */
export function circle(x: number, y: number, radius: number, flatness = 1, isHole = false): Outline {
  const corners = 24;
  const line = new Float32Array(corners * 2);
  const way = isHole ? -1 : 1;
  for (let corner = 0; corner < corners; corner++) {
    const angle = (corner * 2 * Math.PI) / corners;
    line[corner * 2] = x + Math.cos(angle) * radius;
    line[corner * 2 + 1] = y + Math.sin(angle) * radius * flatness * way;
  }
  return line;
}

export const rectangle = (left: number, top: number, right: number, bottom: number): Outline => [
  left,
  top,
  right,
  top,
  right,
  bottom,
  left,
  bottom,
];

/** How many lines cross each row of pixels. */
const scans = 4;
let covers = new Float32Array(2 ** 20);

/**
 * Fills outlines with a colour, with smooth edges. Where a scan line meets an edge, it notes how much of a pixel begins
 * or ends there; adding up a row then gives the share of each pixel that is covered.
 */
export function fill(picture: Picture, outlines: readonly Outline[], colour: Colour, opacity = 1): void {
  const { data, width, height } = picture;
  const { left, top, right, bottom } = boxAround(outlines, width, height);
  if (right <= left || bottom <= top) return;
  const stride = right - left + 2;
  const rows = bottom - top;
  if (covers.length < stride * rows) covers = new Float32Array(stride * rows);
  covers.fill(0, 0, stride * rows);
  for (const outline of outlines) noteEdges(outline, left, top, right - left, rows, stride);

  const [red, green, blue] = colour;
  for (let y = 0; y < rows; y++) {
    let sum = 0;
    for (let x = 0, at = ((y + top) * width + left) * 4; x < right - left; x++, at += 4) {
      sum += covers[y * stride + x]!;
      const share = Math.min(1, Math.abs(sum)) * opacity;
      if (share < 0.004) continue;
      // An empty pixel takes the whole colour and is only partly covered; else edges would get a dark seam.
      const under = data[at + 3]! / 255;
      const part = share / (share + (1 - share) * under);
      data[at] = data[at]! + (red - data[at]!) * part;
      data[at + 1] = data[at + 1]! + (green - data[at + 1]!) * part;
      data[at + 2] = data[at + 2]! + (blue - data[at + 2]!) * part;
      data[at + 3] = (under + (1 - under) * share) * 255;
    }
  }
}

function boxAround(outlines: readonly Outline[], width: number, height: number) {
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (const outline of outlines) {
    for (let i = 0; i < outline.length; i += 2) {
      const [x, y] = [outline[i]!, outline[i + 1]!];
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      if (y > bottom) bottom = y;
    }
  }
  return {
    left: Math.max(0, Math.floor(left)),
    top: Math.max(0, Math.floor(top)),
    right: Math.min(width, Math.ceil(right)),
    bottom: Math.min(height, Math.ceil(bottom)),
  };
}

function noteEdges(line: Outline, left: number, top: number, width: number, rows: number, stride: number): void {
  for (let i = 0, last = line.length - 2; i < line.length; last = i, i += 2) {
    const runsDown = line[last + 1]! < line[i + 1]!;
    const [from, to] = runsDown ? [last, i] : [i, last];
    const [fromY, toY] = [line[from + 1]!, line[to + 1]!];
    const slope = (line[to]! - line[from]!) / (toY - fromY);
    const share = (runsDown ? 1 : -1) / scans;
    const end = Math.min(rows * scans, (toY - top) * scans - 0.5);
    for (let scan = Math.max(0, Math.ceil((fromY - top) * scans - 0.5)); scan < end; scan++) {
      const x = clamp(line[from]! + ((scan + 0.5) / scans + top - fromY) * slope - left, 0, width);
      const column = Math.floor(x);
      const at = Math.floor(scan / scans) * stride + column;
      covers[at] = covers[at]! + share * (1 - (x - column));
      covers[at + 1] = covers[at + 1]! + share * (x - column);
    }
  }
}
