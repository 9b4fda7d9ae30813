/*
 * Turns the current video frame into a local JPEG file and remembers the zoom level while the
 * camera is off. `PageCamera` decides when the camera is on; this class adds zoom and photo, and
 * notifies its listeners so that the page follows.
 */
import { logError } from "../../foundation/log/logger";
import { imageFileName } from "../../foundation/pictures/imageFileName";
import { services } from "../../foundation/services";
import { drawMiddle } from "./drawMiddle";
import { PageCamera } from "./PageCamera";

const tag = "CameraViewModel";

/** The camera with which a photo for a question is taken. */
export class CameraViewModel extends PageCamera {
  #isTakingPicture = false;
  zoom = 1;
  /** The photo just taken. */
  picturePath: string | undefined;

  zoomTo(level: number): void {
    if (!this.camera) return;
    this.zoom = this.camera.zoomTo(level);
    this.notifyListenersSafely();
  }

  switchLens(): void {
    // `open` reads `side`, and `onOpened` sets the zoom again, so both have to change before the
    // call.
    this.side = this.side === "back" ? "front" : "back";
    this.zoom = 1;
    void this.open();
  }

  /** Makes a photo of what the video shows. */
  async takePicture(video: HTMLVideoElement): Promise<void> {
    if (!this.camera || this.#isTakingPicture) return;
    this.#isTakingPicture = true;
    try {
      // A camera that zooms itself delivers an enlarged frame already. Otherwise the middle is cut
      // out: 1920 × 1080 at zoom 2 gives a photo of 960 × 540.
      const picture = await photograph(video, this.camera.zoomsItself ? 1 : this.zoom);
      const file = new File([picture], imageFileName("photo.jpg", picture.type), { type: picture.type });
      // If the file can't be kept, the list is empty and the live picture stays.
      [this.picturePath] = await services.fileManager.keepAll([file]);
    } catch (error) {
      logError(tag, "tackPicture error", error);
    }
    this.#isTakingPicture = false;
    this.notifyListenersSafely();
  }

  /** Goes back to the live picture. */
  discardPicture(): void {
    if (this.picturePath) services.fileManager.letGo(this.picturePath);
    this.picturePath = undefined;
    this.zoomTo(1);
    this.notifyListenersSafely();
  }

  protected override onOpened(): void {
    this.zoomTo(this.zoom);
  }
}

function photograph(video: HTMLVideoElement, enlarged: number): Promise<Blob> {
  const canvas = drawMiddle(video, video.videoWidth / enlarged, video.videoHeight / enlarged);
  return canvas.convertToBlob({ type: "image/jpeg", quality: 0.92 });
}
