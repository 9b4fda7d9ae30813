import { logError, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { imageFileName } from "../../foundation/pictures/imageFileName";
import { services } from "../../foundation/services";
import { lifeCycle } from "../../platform/lifeCycle";
import { type CameraSide, LiveCamera } from "./LiveCamera";

const tag = "CameraViewModel";

/** The camera with which a photo for a question is taken. It is on only while the app is seen. */
export class CameraViewModel extends Notifier {
  #attempt = 0;
  #isTakingPicture = false;
  side: CameraSide = "back";
  zoom = 1;
  /** Undefined until it is on. */
  camera: LiveCamera | undefined;
  /** There is none, or it can't be had now. */
  isMissing = false;
  /** The photo just taken. */
  picturePath: string | undefined;

  constructor() {
    super();
    const unfollow = lifeCycle.state.follow((state) => {
      if (state === "resumed") void this.#open();
      else this.#close();
    });
    this.lifetime.addEventListener("abort", () => {
      unfollow();
      this.#close();
    });
  }

  zoomTo(level: number): void {
    if (!this.camera) return;
    this.zoom = this.camera.zoomTo(level);
    this.notifyListenersSafely();
  }

  switchLens(): void {
    this.side = this.side === "back" ? "front" : "back";
    this.zoom = 1;
    void this.#open();
  }

  /** What the video shows becomes a photo. */
  async takePicture(video: HTMLVideoElement): Promise<void> {
    if (!this.camera || this.#isTakingPicture) return;
    this.#isTakingPicture = true;
    try {
      const picture = await photograph(video, this.camera.zoomsItself ? 1 : this.zoom);
      const file = new File([picture], imageFileName("photo.jpg", picture.type), { type: picture.type });
      [this.picturePath] = await services.fileManager.keepAll([file]);
    } catch (error) {
      logError(tag, "takePicture error", error);
    }
    this.#isTakingPicture = false;
    this.notifyListenersSafely();
  }

  /** Back to the live picture. */
  discardPicture(): void {
    if (this.picturePath) services.fileManager.letGo(this.picturePath);
    this.picturePath = undefined;
    this.zoomTo(1);
    this.notifyListenersSafely();
  }

  async #open(): Promise<void> {
    this.#close();
    const attempt = this.#attempt;
    try {
      const camera = await LiveCamera.open(this.side);
      if (attempt !== this.#attempt) return camera.close();
      this.camera = camera;
      this.zoomTo(this.zoom);
    } catch (error) {
      logWarning(tag, "no camera", error);
      this.isMissing = attempt === this.#attempt;
    }
    this.notifyListenersSafely();
  }

  #close(): void {
    this.#attempt++;
    this.camera?.close();
    this.camera = undefined;
    this.isMissing = false;
    this.notifyListenersSafely();
  }
}

async function photograph(video: HTMLVideoElement, enlarged: number): Promise<Blob> {
  const { videoWidth, videoHeight } = video;
  const [width, height] = [Math.round(videoWidth / enlarged), Math.round(videoHeight / enlarged)];
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext("2d")!.drawImage(video, (width - videoWidth) / 2, (height - videoHeight) / 2);
  return canvas.convertToBlob({ type: "image/jpeg", quality: 0.92 });
}
