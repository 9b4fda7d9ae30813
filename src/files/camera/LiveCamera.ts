import { logInfo } from "../../foundation/log/logger";

export type CameraSide = "back" | "front";

/** What a camera can do, with abilities that TypeScript's own types don't have. */
interface Abilities extends MediaTrackCapabilities {
  readonly zoom?: { readonly min: number; readonly max: number };
  readonly pointsOfInterest?: unknown;
  readonly torch?: boolean;
}

/** How many times a picture can be enlarged where the camera itself can't zoom. */
const mostEnlarged = 2;

/** The device's camera while it is on. */
export class LiveCamera {
  readonly stream: MediaStream;
  readonly #track: MediaStreamTrack;
  /** Called when the camera goes off by itself, as when it is unplugged. */
  onLost: () => void = () => {};

  private constructor(stream: MediaStream) {
    this.stream = stream;
    this.#track = stream.getVideoTracks()[0]!;
    this.#track.onended = () => this.onLost();
  }

  /** Opens the camera on this side of the phone, or any other where there is none. Fails without a camera. */
  static async open(side: CameraSide): Promise<LiveCamera> {
    const facingMode = side === "back" ? "environment" : "user";
    const video = { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } };
    return new LiveCamera(await navigator.mediaDevices.getUserMedia({ video }));
  }

  /** What the camera can do. Some browsers know that only after the first picture. */
  get #abilities(): Abilities {
    return this.#track.getCapabilities?.() ?? {};
  }

  /** Whether the camera itself can zoom. If not, the page has to enlarge its picture. */
  get zoomsItself(): boolean {
    return this.#abilities.zoom !== undefined;
  }

  /** Returns the level that is set now: the nearest possible one. */
  zoomTo(level: number): number {
    const { min, max } = this.#abilities.zoom ?? { min: 1, max: mostEnlarged };
    const zoom = Math.min(Math.max(level, min), max);
    if (this.zoomsItself) void this.#set({ zoom });
    return zoom;
  }

  /** Focuses on a point of the picture. Both `x` and `y` go from 0 to 1. */
  focusOn(x: number, y: number): void {
    if (this.#abilities.pointsOfInterest) void this.#set({ pointsOfInterest: [{ x, y }], focusMode: "single-shot" });
  }

  get hasTorch(): boolean {
    return this.#abilities.torch === true;
  }

  /** What the camera reports, which may differ from what it was asked for. */
  get isTorchOn(): boolean {
    return (this.#track.getSettings() as { torch?: boolean }).torch === true;
  }

  switchTorch(on: boolean): Promise<void> {
    return this.#set({ torch: on });
  }

  close(): void {
    for (const track of this.stream.getTracks()) track.stop();
    logInfo("camera", "camera closed");
  }

  #set(wish: object): Promise<void> {
    return this.#track.applyConstraints({ advanced: [wish] }).catch(() => {}); // if it's refused, all stays as it is
  }
}
