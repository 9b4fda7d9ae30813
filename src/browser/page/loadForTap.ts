import { logWarning } from "../../foundation/log/logger";
import { coverWhile } from "../../ui/overlay/showLoading";
import { answerWithoutCode } from "../../ui/pages/openInNewVersion";

/** Waits for the code behind a button. Returns undefined when it can't be had, and tells the user. */
export async function loadForTap<T>(code: Promise<T>): Promise<T | undefined> {
  try {
    return await coverWhile(code);
  } catch (error) {
    logWarning("browser", "the code behind a button can't be had", error);
    await answerWithoutCode();
    return undefined;
  }
}
