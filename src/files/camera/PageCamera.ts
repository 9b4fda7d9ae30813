import { currentAccount } from "../../foundation/account";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { PlainMessageKey } from "../../l10n/texts";
import { lifeCycle } from "../../platform/lifeCycle";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { type CameraSide, LiveCamera } from "./LiveCamera";

/**
 * What the view models of pages with a camera extend. It is on only while the user sees the page, and however hastily
 * that changes, at most one stays on.
 */
export class PageCamera extends Notifier {
  /** An opening that is no longer the latest one closes again. */
  #attempt = 0;
  #isSeen = false;
  side: CameraSide = "back";
  /** Undefined until it is on. */
  camera: LiveCamera | undefined;
  /** Why it can't be had now, in words for the user. */
  fault: PlainMessageKey | undefined;
  /** The user wants it. Before that it stays off. */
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

  /** Begins, or begins anew after a fault or on the other side. */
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
