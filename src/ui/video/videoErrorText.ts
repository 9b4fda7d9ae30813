import { text } from "../../l10n/texts";

/** What the user is told when the player fails with this description. */
export function videoErrorText(description = ""): string {
  const reason = description.toLowerCase();
  const says = (...words: readonly string[]) => words.some((word) => reason.includes(word));
  if (says("mediacodec", "codec", "videoerror")) return text("videoPlayCodecError");
  if (says("resolution", "size")) return text("videoPlayResolutionError");
  return text(says("format", "decoder") ? "videoPlayCodecError" : "videoPlayError");
}
