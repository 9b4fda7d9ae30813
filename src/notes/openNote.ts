import { pages } from "../ui/pages/pages";
import { noteEditorAddress } from "./noteAddresses";

/** Opens the note to be written on, or a new one, until its page is closed. */
export function openNote(uid?: string): Promise<unknown> {
  return pages.push("/home/memo", { uri: noteEditorAddress(uid) });
}
