import { clamp, emptyPicture, type Picture } from "../images/painting/Picture";

/** Which way the camera goes. Each is a share of the furthest that it can. */
interface Motion {
  readonly x?: number;
  readonly y?: number;
  readonly zoom?: number;
  readonly roll?: number;
}

/** Those that take a strength from -10 to 10, by their keys on the wire. */
const adjustable: Readonly<Record<string, Motion>> = {
  horizontal: { x: 1 },
  vertical: { y: -1 },
  pan: { x: 1 },
  tilt: { y: -1 },
  zoom: { zoom: 1 },
  roll: { roll: 1 },
};

const fixed: Readonly<Record<string, Motion>> = {
  down_back: { y: 0.6, zoom: -0.6 },
  forward_up: { y: -0.6, zoom: 0.6 },
  left_turn_forward: { x: -0.7, zoom: 0.4 },
  right_turn_forward: { x: 0.7, zoom: 0.4 },
  pan_left: { x: -0.8 },
  pan_right: { x: 0.8 },
  tilt_up: { y: -0.8 },
  tilt_down: { y: 0.8 },
  zoom_in: { zoom: 0.8 },
  zoom_out: { zoom: -0.8 },
  rotate_cw: { roll: 0.8 },
  rotate_ccw: { roll: -0.8 },
};

export const cameraKeys: readonly string[] = ["none", ...Object.keys(adjustable), ...Object.keys(fixed)];

/** What the camera sees: the middle as a share of the picture, how near, and how it is held, in radians. */
export interface Look {
  readonly x: number;
  readonly y: number;
  readonly zoom: number;
  readonly roll: number;
}

/** Where a camera looks at each part of the film, from 0 to 1. Undefined for one that stands still. */
export function cameraOf(key: string, strength: number): ((part: number) => Look) | undefined {
  const share = adjustable[key] ? clamp(strength / 10, -1) : 1;
  const motion = adjustable[key] ?? fixed[key];
  if (!motion || share === 0) return undefined;
  const [x = 0, y = 0, zoom = 0, roll = 0] = [motion.x, motion.y, motion.zoom, motion.roll].map(
    (way) => way && way * share,
  );
  // A camera that moves aside needs room there.
  const near = 1 + 0.5 * Math.max(Math.abs(x), Math.abs(y), Math.abs(roll));
  const room = (1 - 1 / near) / 2;
  return (part) => ({
    x: 0.5 + x * room * (part * 2 - 1),
    y: 0.5 + y * room * (part * 2 - 1),
    zoom: near * (1 + Math.abs(zoom) * (zoom > 0 ? part : 1 - part)),
    roll: roll * 0.4 * part,
  });
}

/** The part of the picture that the camera sees, at the same size. */
export function seenBy({ data, width, height }: Picture, { x, y, zoom, roll }: Look): Picture {
  const seen = emptyPicture(width, height);
  const [across, along] = [Math.cos(roll) / zoom, Math.sin(roll) / zoom];
  for (let row = 0, to = 0; row < height; row++) {
    for (let column = 0; column < width; column++, to += 4) {
      const [right, down] = [column - width / 2, row - height / 2];
      const u = clamp(x * width + right * across - down * along, 0, width - 1.001);
      const v = clamp(y * height + right * along + down * across, 0, height - 1.001);
      const [left, top] = [Math.floor(u), Math.floor(v)];
      const from = (top * width + left) * 4;
      for (let at = from, part = to; part < to + 3; at++, part++) {
        const upper = data[at]! + (data[at + 4]! - data[at]!) * (u - left);
        const below = at + width * 4;
        const lower = data[below]! + (data[below + 4]! - data[below]!) * (u - left);
        seen.data[part] = upper + (lower - upper) * (v - top);
      }
      seen.data[to + 3] = 255;
    }
  }
  return seen;
}
