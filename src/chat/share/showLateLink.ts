import { text } from "../../l10n/texts";
import { showMessageDialog } from "../../ui/overlay/showMessageDialog";
import { shareLinkWithWord } from "../../ui/shareLinkWithWord";

/** The link took so long that the browser wants another tap before it shares or copies it. */
export function showLateLink(address: string): void {
  showMessageDialog({
    tag: "share_link",
    title: text("shareLinkTitle"),
    content: address,
    actions: [{}, { text: text("share"), onTap: () => void shareLinkWithWord(address) }],
  });
}
