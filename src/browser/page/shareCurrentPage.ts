import { text } from "../../l10n/texts";
import { shareLink } from "../../platform/shareSheet";
import { showToast } from "../../ui/overlay/showToast";
import { publicSearchLink } from "../../ui/web/searchAddresses";
import type { BrowserViewModel } from "./BrowserViewModel";

/** Hands the page's address to the phone's share sheet, or copies it where there is none. */
export async function shareCurrentPage({ components, address }: BrowserViewModel): Promise<void> {
  if (components.some((component) => component.share?.(address))) return;
  const outcome = await shareLink(publicSearchLink(address) ?? address).catch(() => "dismissed");
  if (outcome === "copied") showToast(text("linkCopied"), { type: "success" });
}
