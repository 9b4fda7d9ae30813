import { deepEquals } from "../../foundation/deepEquals";
import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { imageFileName } from "../../foundation/pictures/imageFileName";
import { isCancelled, isLost } from "../../foundation/requests/RequestError";
import { UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { requestFailedText, text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import type { PageHandle } from "../../ui/pages/StackEntry";
import type { Rect } from "../../ui/pictures/crop/CropArea";
import type { CropFrameController } from "../../ui/pictures/crop/CropFrame";
import type { MathScannerMode } from "./MathScannerMode";
import type { QuestionPhoto } from "./QuestionPhoto";
import { recognizePhotoQuestion } from "./recognizePhotoQuestion";
import { subjects } from "./subjects";

const tag = "TutorScannerViewModel";

/** How long the upload may stand still, in ms. No longer than other requests, since the user can't leave the page. */
const longestSilence = 20_000;

/** The part of the photo that was uploaded. */
interface SentPart {
  readonly area: Rect;
  readonly picture: Blob;
  readonly fileName: string;
  readonly address: string;
}

/** The photo of a question, from which the user cuts out what the service is to read. */
export class TutorScannerViewModel extends Notifier {
  readonly #botUid: string;
  /** Undefined after a reload. */
  readonly photo: QuestionPhoto | undefined;
  #sent: SentPart | undefined;
  /** Ends the solving that is under way. */
  #solving: AbortController | undefined;

  constructor(page: PageHandle, mode: MathScannerMode, photo: QuestionPhoto | undefined) {
    super();
    this.#botUid = subjects.find((subject) => subject.mode === mode)!.botUid;
    this.photo = photo;
    if (!photo) return;
    services.eventTracker.reportEvent("ai_tutoring_photo_edit_show", { subject: this.#botUid, source: "camera" });
    this.onDispose(
      page.onTop.subscribe((onTop) => onTop || this.#stop()),
      () => this.#stop(),
      () => photo.image.close(),
    );
  }

  get isScanning(): boolean {
    return this.#solving !== undefined;
  }

  /** Goes back to the camera. Does nothing while the service reads the question. */
  cancelScan(): void {
    if (!this.isScanning) void pages.replace("/math_camera", { isAsked: this.photo !== undefined });
  }

  close(): void {
    services.eventTracker.reportEvent("ai_tutoring_cancel_solve_click");
    this.cancelScan();
  }

  /** Has the question in the frame read, and asks it in a chat. */
  async solve(frame: CropFrameController): Promise<void> {
    if (this.isScanning) return;
    services.eventTracker.reportEvent("ai_tutoring_solve_click");
    const solving = new AbortController();
    this.#solving = solving;
    this.notifyListenersSafely();
    try {
      await this.#ask(frame, solving.signal);
    } catch (error) {
      if (!isCancelled(error)) {
        logError(tag, "upload image error", error);
        showToast(isLost(error) ? requestFailedText() : text("uploadFailed"), { type: "error" });
      }
    }
    if (this.#solving === solving) this.#stop();
  }

  async #ask(frame: CropFrameController, left: AbortSignal): Promise<void> {
    const { fileName, picture, address } = await this.#send(frame, left);
    logInfo(tag, "scan image");
    const result = await recognizePhotoQuestion({
      fileName,
      fileSize: picture.size,
      fileType: "jpeg",
      objectUrl: address,
      taskId: `scanner:${crypto.randomUUID()}`,
    });
    if (left.aborted || commonHandleRespError(result)) return;
    if (!result.data) {
      logWarning(tag, "scan image error: empty content");
      showToast(text("tutoringNoQuestion"), { type: "error" });
      return;
    }
    const { content, file } = result.data;
    // So the chat needn't download the picture. Of a temporary chat nothing may stay on the device.
    if (!services.temporaryChat.isOn) {
      await services.imageCache.putFile(withoutQuery(address), picture).catch(() => {});
    }
    if (left.aborted) return;
    const question = { text: content, files: [{ ...file, fileUrl: address }] };
    await services.openChat({ botUid: this.#botUid, initialInput: question, replace: true });
  }

  /** Uploads what lies in the frame, but only once while the frame stays where it is. */
  async #send(frame: CropFrameController, signal: AbortSignal): Promise<SentPart> {
    const { selection: area } = frame;
    if (this.#sent && deepEquals(this.#sent.area, area)) return this.#sent;
    logInfo(tag, "upload image");
    const picture = await frame.crop();
    const fileName = imageFileName("question.jpg", picture.type);
    const { cdnUrl } = await uploadFile(picture, {
      filename: `${crypto.randomUUID()}.jpeg`,
      module: UploadModule.chatBot,
      longestSilence,
      signal,
    });
    if (!cdnUrl) throw new Error("cdn url is null");
    logInfo(tag, `upload image success: ${cdnUrl}`);
    this.#sent = { area, picture, fileName, address: cdnUrl };
    return this.#sent;
  }

  #stop(): void {
    this.#solving?.abort();
    this.#solving = undefined;
    this.notifyListenersSafely();
  }
}
