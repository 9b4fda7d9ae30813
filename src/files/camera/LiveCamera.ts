export type CameraSide = "back" | "front";

/** What browsers tell of cameras beyond what the type library knows. */
interface ZoomingCamera extends MediaTrackCapabilities {
  readonly zoom?: { readonly min: number; readonly max: number };
  readonly pointsOfInterest?: unknown;
}

/** As far as a picture is enlarged where the camera can't come closer by itself. */
const mostEnlarged = 2;

/** The device's camera while it is on. */
export class LiveCamera {
  readonly stream: MediaStream;
  readonly #track: MediaStreamTrack;
  readonly #abilities: ZoomingCamera;

  private constructor(stream: MediaStream) {
    this.stream = stream;
    this.#track = stream.getVideoTracks()[0]!;
    this.#abilities = this.#track.getCapabilities?.() ?? {};
  }

  /** Opens that of this side, or any other where there is none. Fails without a camera. */
  static async open(side: CameraSide): Promise<LiveCamera> {
    const facingMode = side === "back" ? "environment" : "user";
    const video = { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } };
    return new LiveCamera(await navigator.mediaDevices.getUserMedia({ video }));
  }

  /** Whether the camera comes closer by itself. Otherwise its picture is to be enlarged. */
  get zoomsItself(): boolean {
    return this.#abilities.zoom !== undefined;
  }

  /** Answers how far it has come. */
  zoomTo(level: number): number {
    const { min, max } = this.#abilities.zoom ?? { min: 1, max: mostEnlarged };
    const zoom = Math.min(Math.max(level, min), max);
    if (this.zoomsItself) this.#set({ zoom });
    return zoom;
  }

  /** A point of the picture, each side from 0 to 1. */
  focusOn(x: number, y: number): void {
    if (this.#abilities.pointsOfInterest) this.#set({ pointsOfInterest: [{ x, y }], focusMode: "single-shot" });
  }

  close(): void {
    for (const track of this.stream.getTracks()) track.stop();
  }

  #set(wish: object): void {
    this.#track.applyConstraints({ advanced: [wish] }).catch(() => {}); // then it stays as it is
  }
}
