import { logInfo } from "../../foundation/log/logger";

export type CameraSide = "back" | "front";

/** What browsers tell of cameras beyond what the type library knows. */
interface Abilities extends MediaTrackCapabilities {
  readonly zoom?: { readonly min: number; readonly max: number };
  readonly pointsOfInterest?: unknown;
  readonly torch?: boolean;
}

/** As far as a picture is enlarged where the camera can't come closer by itself. */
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

  /** Opens that of this side, or any other where there is none. Fails without a camera. */
  static async open(side: CameraSide): Promise<LiveCamera> {
    const facingMode = side === "back" ? "environment" : "user";
    const video = { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } };
    return new LiveCamera(await navigator.mediaDevices.getUserMedia({ video }));
  }

  /** Some browsers know them only after the first picture. */
  get #abilities(): Abilities {
    return this.#track.getCapabilities?.() ?? {};
  }

  /** Whether the camera comes closer by itself. Otherwise its picture is to be enlarged. */
  get zoomsItself(): boolean {
    return this.#abilities.zoom !== undefined;
  }

  /** Returns how far it has come. */
  zoomTo(level: number): number {
    const { min, max } = this.#abilities.zoom ?? { min: 1, max: mostEnlarged };
    const zoom = Math.min(Math.max(level, min), max);
    if (this.zoomsItself) void this.#set({ zoom });
    return zoom;
  }

  /** A point of the picture, each side from 0 to 1. */
  focusOn(x: number, y: number): void {
    if (this.#abilities.pointsOfInterest) void this.#set({ pointsOfInterest: [{ x, y }], focusMode: "single-shot" });
  }

  get hasTorch(): boolean {
    return this.#abilities.torch === true;
  }

  /** As the camera tells it. */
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
    return this.#track.applyConstraints({ advanced: [wish] }).catch(() => {}); // then it stays as it is
  }
}
