/*
 * Passes the download address to the share sheet and tells the user when the link was copied
 * instead, or when sharing failed.
 */
import { logWarning } from "../../foundation/log/logger";
import { text } from "../../l10n/texts";
import { shareLink } from "../../platform/shareSheet";
import { showToast } from "../../ui/overlay/showToast";
import { appDownloadAddress } from "../../ui/web/appDownloadAddress";

/** Recommends the app to others. */
export async function shareApp(): Promise<void> {
  try {
    // Other outcomes show no toast here.
    if ((await shareLink(appDownloadAddress())) === "copied") showToast(text("linkCopied"));
  } catch (error) {
    logWarning("share", "the link could not be shared", error);
    showToast(text("shareFailed"), { type: "error" });
  }
}
