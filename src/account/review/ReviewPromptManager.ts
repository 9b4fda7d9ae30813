import { logInfo, logWarning } from "../../foundation/log/logger";
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import { startRecord } from "../../foundation/startRecord";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";

const tag = "review";
const hour = 60 * 60 * 1000;
/** In hours */
const pause = 12;

/** Asks for a rating in the store at good moments, and not too often. Without a store it never does. */
export class ReviewPromptManager {
  /** Whether the app has a page in a store. */
  readonly isAvailable = startRecord().storeAddress !== undefined;

  /** Call it when something has just gone well for the user. The first time it doesn't ask yet. Never fails. */
  async showReviewPromptIfDue(): Promise<void> {
    const wanted = readSetting("showReviewDialog");
    logInfo(tag, `shouldShowReviewDialog: ${wanted ?? null}`);
    if (wanted === undefined) void writeSetting("showReviewDialog", true);
    if (wanted) await this.#requestReviewIfDue().catch((error) => logWarning(tag, "nobody was asked", error));
  }

  async #requestReviewIfDue(): Promise<void> {
    const hours = Math.trunc((Date.now() - readSetting("lastAppReviewRequestTime")) / hour);
    if (hours < pause) {
      logInfo(tag, "request review not show because of time gap");
      return;
    }
    logInfo(tag, `request review ${this.isAvailable}`);
    if (!this.isAvailable) return;
    const { showReviewPrompt } = await import("./showReviewPrompt");
    void writeSetting("lastAppReviewRequestTime", Date.now());
    showReviewPrompt();
  }

  openStoreListing(): void {
    openUrlExternally(startRecord().storeAddress!);
  }
}
