import { text } from "../../l10n/texts";
import { uploadLimit } from "./uploadLimit";

/** Why the service takes no file of this size, if it doesn't. */
export function sizeFault({ size }: Blob): string | undefined {
  if (size === 0) return text("fileIsEmpty");
  // Number and unit stay in this order, also where the line runs from right to left.
  return size < uploadLimit ? undefined : text("maximumFileSize").replace(/\d+$/, "\u2066$& MB\u2069");
}
