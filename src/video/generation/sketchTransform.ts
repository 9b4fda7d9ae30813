import type { CameraControlType } from "../../generation/engine/VideoModel";

/** Strengths from -10 to 10. */
interface Axes {
  readonly tilt?: number;
  readonly pan?: number;
  readonly roll?: number;
  readonly zoom?: number;
  /** Moves the frame sideways, although the service calls it vertical. */
  readonly vertical?: number;
  readonly horizontal?: number;
}

const presets: Partial<Record<CameraControlType, Axes>> = {
  down_back: { zoom: 10, horizontal: 10 },
  forward_up: { zoom: -10, horizontal: -10 },
  left_turn_forward: { pan: 10, zoom: 2 },
  right_turn_forward: { pan: -10, zoom: 2 },
};

/** Returns the CSS transform of the sketch's frame, always with the same functions, so that browsers can animate it. */
export function sketchTransform(type: CameraControlType, range: number): string {
  const axes: Axes = presets[type] ?? { [type]: range };
  const { tilt = 0, pan = 0, roll = 0, zoom = 0, vertical = 0, horizontal = 0 } = axes;
  const scale = 1 + 0.02 * zoom;
  return [
    `translate(${vertical}%, ${horizontal}%)`,
    "matrix3d(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0.001, 0, 0, 0, 1)", // what is further away is larger
    `rotateX(${3 * tilt}deg)`,
    `rotateY(${3 * pan}deg)`,
    `rotateZ(${1.5 * roll}deg)`,
    `scale3d(${scale}, ${scale}, ${scale})`,
  ].join(" ");
}
