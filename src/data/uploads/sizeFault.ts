import { text } from "../../l10n/texts";
import { uploadLimit } from "./uploadLimit";

/** Why the service takes no file of this size, if it doesn't. */
export function sizeFault({ size }: Blob): string | undefined {
  if (size === 0) return text("fileIsEmpty");
  return size < uploadLimit ? undefined : `${text("maximumFileSize")} MB`;
}
