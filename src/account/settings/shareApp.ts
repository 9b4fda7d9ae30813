import { logWarning } from "../../foundation/log/logger";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { text } from "../../l10n/texts";
import { shareLink } from "../../platform/shareSheet";
import { showToast } from "../../ui/overlay/showToast";

/** Recommends the app to others. */
export async function shareApp(): Promise<void> {
  const address = `${webBaseUrl()}/download?platform=mobile`;
  try {
    if ((await shareLink(address)) === "copied") showToast(text("linkCopied"));
  } catch (error) {
    logWarning("share", "the link could not be shared", error);
    showToast(text("shareFailed"), { type: "error" });
  }
}
