export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface ZoomView {
  readonly scale: number;
  readonly offset: Point;
}

const origin: Point = { x: 0, y: 0 };
/** The most that a picture stays enlarged after a pinch, unless it was made to be looked at closely. */
const mostAfterPinch = 1.6;

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
const plus = (a: Point, b: Point, times = 1): Point => ({ x: a.x + b.x * times, y: a.y + b.y * times });
const times = ({ x, y }: Point, factor: number): Point => ({ x: x * factor, y: y * factor });

/** Where a picture is under the fingers of a user who zooms it, moves it, or drags it away. */
export class ZoomGesture {
  #scale = 1;
  #offset = origin;
  #startScale = 1;
  #startFocal = origin;
  #dragAxis: "undecided" | "vertical" | "horizontal" = "undecided";
  /** How much of the backdrop is left while the picture is dragged away. */
  backdrop = 1;
  viewport = { width: 0, height: 0 };
  readonly #most: number;

  constructor(most = mostAfterPinch) {
    this.#most = most;
  }

  get view(): ZoomView {
    return { scale: this.#scale, offset: this.#offset };
  }

  show({ scale, offset }: ZoomView): void {
    this.#scale = scale;
    this.#offset = offset;
  }

  /** The focal point is the middle between the fingers. */
  start(focal: Point): void {
    this.#startScale = this.#scale;
    this.#startFocal = plus(focal, this.#offset, -1);
    this.#dragAxis = "undecided";
  }

  /** `spread` is how far the fingers are apart, measured by their distance at the start. */
  move(fingers: number, focal: Point, spread: number, delta: Point): void {
    if (fingers > 2) return;
    const offset = plus(focal, this.#startFocal, -1);
    if (fingers === 2) {
      this.#scale = this.#startScale * spread;
    } else if (this.#startScale === 1 && this.#dragAxis !== "horizontal") {
      this.#scale = clamp(1 - Math.abs(this.#offset.y) / 330, 0.6, 1);
      if (this.#dragAxis === "undecided") {
        this.#dragAxis = Math.abs(delta.x) < Math.abs(delta.y) ? "vertical" : "horizontal";
      }
      this.backdrop = clamp(1 - Math.abs(offset.y) / 200, 0, 1);
    }
    this.#offset = offset;
  }

  /** The velocity is in px per second. Returns where the picture comes to rest, or that it was dragged away. */
  end(velocity: Point, screenHeight: number): ZoomView | "closed" {
    if (Math.abs(velocity.y) >= screenHeight || this.backdrop <= 0.25) return "closed";
    this.backdrop = 1;
    if (this.#scale > this.#most) return this.#restAt(this.#most);
    if (this.#scale < 1) return this.#restAt(1);
    const speed = Math.hypot(velocity.x, velocity.y);
    const target = speed ? plus(this.#offset, velocity, 100 / speed) : this.#offset;
    return { scale: this.#scale, offset: this.#within(target, this.#scale) };
  }

  doubleTap(): ZoomView {
    return this.#scale > 1 ? { scale: 1, offset: origin } : { scale: 2, offset: this.#offset };
  }

  #restAt(scale: number): ZoomView {
    return { scale, offset: this.#within(times(this.#offset, scale / this.#scale), scale) };
  }

  /** Keeps the edges of the enlarged picture outside of the view, on each axis for itself. */
  #within({ x, y }: Point, scale: number): Point {
    const room = (side: number) => Math.max(0, (side * scale - side) / 2);
    const [across, down] = [room(this.viewport.width), room(this.viewport.height)];
    return { x: clamp(x, -across, across), y: clamp(y, -down, down) };
  }
}

/** How far a thing on a spring has come after so many milliseconds, from 0 to 1. */
export function springProgress(time: number): number {
  const stiffness = Math.sqrt(500);
  const seconds = time / 1000;
  return 1 - (1 + (stiffness - 0.4) * seconds) * Math.exp(-stiffness * seconds);
}
