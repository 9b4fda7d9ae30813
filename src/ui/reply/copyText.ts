import { logWarning } from "../../foundation/log/logger";
import { text } from "../../l10n/texts";
import { showToast } from "../overlay/showToast";

/** Call it within the user's tap. Says whether the text can be pasted now. */
export async function copyText(copied: string, word = text("copiedToast")): Promise<void> {
  try {
    await navigator.clipboard.writeText(copied);
    showToast(word, { icon: "v5/line/copy" });
  } catch (error) {
    logWarning("clipboard", "a text could not be copied", error);
    showToast(text("unknownErrorTryAgain"), { type: "error" });
  }
}
