import { shareLinkWithWord } from "../../ui/shareLinkWithWord";
import { publicSearchLink } from "../../ui/web/searchAddresses";
import type { BrowserViewModel } from "./BrowserViewModel";

/** Hands the page's address to the phone's share sheet, or copies it where there is none. */
export async function shareCurrentPage({ components, address }: BrowserViewModel): Promise<void> {
  if (components.some((component) => component.share?.(address))) return;
  await shareLinkWithWord(publicSearchLink(address) ?? address);
}
