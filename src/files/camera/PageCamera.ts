import { currentAccount } from "../../foundation/account";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { PlainMessageKey } from "../../l10n/texts";
import { lifeCycle } from "../../platform/lifeCycle";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { type CameraSide, LiveCamera } from "./LiveCamera";

/**
 * The base class for view models of pages with a camera. The camera is on only while the user sees the page. However
 * fast that changes, at most one camera stays on.
 */
export class PageCamera extends Notifier {
  /** Counts openings and closings, so that a camera that turns on too late is noticed and closed again. */
  #attempt = 0;
  #isSeen = false;
  side: CameraSide = "back";
  /** Undefined while it is off. */
  camera: LiveCamera | undefined;
  /** Why there is no picture from the camera, as a text for the user. */
  fault: PlainMessageKey | undefined;
  /** Whether the user has asked for the camera. Until then it stays off. */
  isAsked: boolean;

  constructor({ onTop }: PageHandle, isAsked = true) {
    super();
    this.isAsked = isAsked;
    const update = () => {
      const isSeen = lifeCycle.state.value === "resumed" && onTop.value;
      if (isSeen === this.#isSeen) return;
      this.#isSeen = isSeen;
      if (isSeen && this.isAsked) void this.open();
      else this.#close();
    };
    const unfollow = [lifeCycle.state.subscribe(update), onTop.follow(update)];
    AbortSignal.any([this.lifetime, currentAccount.value.lifetime]).addEventListener("abort", () => {
      for (const stop of unfollow) stop();
      this.#close();
    });
  }

  /** Turns the camera on, also once more after a fault or a change of `side`. */
  async open(): Promise<void> {
    this.isAsked = true;
    this.#close();
    const attempt = this.#attempt;
    const isLatest = () => attempt === this.#attempt;
    logInfo("camera", "preparing open camera");
    try {
      const camera = await LiveCamera.open(this.side);
      if (!isLatest()) return camera.close();
      camera.onLost = () => isLatest() && this.#fail("noCamera");
      this.camera = camera;
      logInfo("camera", "camera opened");
      this.onOpened();
      this.notifyListenersSafely();
    } catch (error) {
      logWarning("camera", "initialize camera error", error);
      const isRefused = error instanceof DOMException && error.name === "NotAllowedError";
      if (isLatest()) this.#fail(isRefused ? "cameraBlocked" : "noCamera");
    }
  }

  protected onOpened(): void {}

  #fail(fault: PlainMessageKey): void {
    this.#close();
    this.fault = fault;
    this.notifyListenersSafely();
  }

  #close(): void {
    this.#attempt++;
    this.camera?.close();
    this.camera = undefined;
    this.fault = undefined;
    this.notifyListenersSafely();
  }
}
