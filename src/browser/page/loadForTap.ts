import { logWarning } from "../../foundation/log/logger";
import { networkErrorText } from "../../l10n/texts";
import { coverWhile } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";

/** Waits for the code behind a button. Returns undefined when it can't be had, and tells the user. */
export async function loadForTap<T>(code: Promise<T>): Promise<T | undefined> {
  try {
    return await coverWhile(code);
  } catch (error) {
    logWarning("browser", "the code behind a button can't be had", error);
    showToast(networkErrorText(), { type: "error" });
    return undefined;
  }
}
