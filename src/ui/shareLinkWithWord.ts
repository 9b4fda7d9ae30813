import { logWarning } from "../foundation/log/logger";
import { text } from "../l10n/texts";
import { shareLink } from "../platform/shareSheet";
import { showToast } from "./overlay/showToast";

/** Hands a link to the phone's share sheet, and says so when it was copied instead, or neither could be done. */
export async function shareLinkWithWord(address: string): Promise<void> {
  try {
    if ((await shareLink(address)) === "copied") showToast(text("linkCopied"));
  } catch (error) {
    logWarning("share", "the link could not be shared", error);
    showToast(text("shareFailed"), { type: "error" });
  }
}
