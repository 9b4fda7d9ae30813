import { preprocessCitations, withoutOpenMarker } from "./reading/preprocessCitations";

/** A reply's text as it is copied: the way it was written, without the service's markers. */
export function copiedReply(text: string, cutOff = false): string {
  return preprocessCitations(cutOff ? withoutOpenMarker(text, 3) : text, true);
}
