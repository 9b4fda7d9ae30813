import { logWarning } from "../../foundation/log/logger";
import { text } from "../../l10n/texts";
import { shareLink } from "../../platform/shareSheet";
import { showMessageDialog } from "../../ui/overlay/showMessageDialog";
import { showToast } from "../../ui/overlay/showToast";

/** The link took so long that the browser wants another tap before it shares or copies it. */
export function showLateLink(address: string): void {
  showMessageDialog({
    tag: "share_link",
    title: text("shareLinkTitle"),
    content: address,
    actions: [{}, { text: text("share"), onTap: () => void share(address) }],
  });
}

async function share(address: string): Promise<void> {
  try {
    if ((await shareLink(address)) === "copied") showToast(text("linkCopied"), { type: "success" });
  } catch (error) {
    logWarning("share", "the link could not be shared", error);
    showToast(text("shareFailed"), { type: "error" });
  }
}
