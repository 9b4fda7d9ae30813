import { logError, logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { decodePhoto } from "../../platform/decodePhoto";
import type { ImageSize } from "../../platform/EncodingRequest";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { drawMiddle } from "../camera/drawMiddle";
import { PageCamera } from "../camera/PageCamera";
import { pickFiles } from "../pickFiles";
import type { MathScannerMode } from "./MathScannerMode";
import type { QuestionPhoto } from "./QuestionPhoto";
import { cameraFrame, scaled } from "./questionFrames";

const tag = "MathCameraViewModel";

/** The camera with which the user photographs a question, say from a schoolbook. */
export class MathCameraViewModel extends PageCamera {
  readonly #page: PageHandle;
  mode: MathScannerMode = "general";
  /** A photo is on its way to the next page. */
  isTaking = false;

  constructor(page: PageHandle, isAsked: boolean) {
    super(page, isAsked);
    this.#page = page;
    services.eventTracker.reportEvent("chat_tool_click", { tool: "ai_tutoring" });
  }

  selectScannerMode(mode: MathScannerMode): void {
    this.mode = mode;
    this.notifyListenersSafely();
  }

  async toggleFlashlight(): Promise<void> {
    const { camera } = this;
    await camera?.switchTorch(!camera.isTorchOn);
    logInfo(tag, `flashlight set to ${camera?.isTorchOn ? "torch" : "off"}`);
    this.notifyListenersSafely();
  }

  /** Makes the photo from the part of the video that can be seen in a view of this size. */
  takePicture(video: HTMLVideoElement, view: ImageSize): void {
    services.eventTracker.reportEvent("ai_tutoring_camera_button_click");
    logInfo(tag, "take picture");
    const scale = Math.min(video.videoWidth / view.width, video.videoHeight / view.height);
    void this.#take(async () => {
      const image = drawMiddle(video, view.width * scale, view.height * scale).transferToImageBitmap();
      return { image, area: scaled(cameraFrame(view), scale) };
    });
  }

  /** Call it directly in the tap's handler. */
  async selectPhoto(): Promise<void> {
    services.eventTracker.reportEvent("ai_tutoring_album_click");
    logInfo(tag, "select photo");
    const [file] = await pickFiles({ accept: "image/*" });
    if (!file) return logInfo(tag, "pick photo failure");
    logInfo(tag, `pick photo success: ${file.type}`);
    await this.#take(async () => ({ image: await decodePhoto(file) }));
  }

  /** Opens the photo's page in place of this one, unless the user has left it meanwhile. One photo at a time. */
  async #take(make: () => Promise<QuestionPhoto>): Promise<void> {
    if (this.isTaking) return;
    this.#setTaking(true);
    try {
      const photo = await make();
      logInfo(tag, "start scanner");
      if (this.#page.onTop.value) await pages.replace("/math_camera/scanner", { mode: this.mode, photo });
      else photo.image.close();
    } catch (error) {
      logError(tag, "take picture error", error);
      if (this.#page.onTop.value) showToast(text("notAPicture"), { type: "error" });
    }
    this.#setTaking(false);
  }

  #setTaking(isTaking: boolean): void {
    this.isTaking = isTaking;
    this.notifyListenersSafely();
  }
}
