/** The room behind a badge, where punctuation follows. */
const roomBeforePunctuation = /(?<=<\/Ref>) +(?=[.,;:!?…)\]»”。，、；：！？）」](?!\w))/g;

/** Turns the service's markers for sources into the tags that the reply draws as badges, and deletes its other markers. */
export function preprocessCitations(text: string, hideCitations: boolean): string {
  let prepared = text;
  if (prepared.includes("$CITE_")) {
    prepared = prepared.replace(/\$CITE_\{?(\d+)(?:\}|\$(?![CP][A-Z]+_))?/g, hideCitations ? "" : " <Ref>$1</Ref> ");
    prepared = prepared.replace(roomBeforePunctuation, "");
  }
  if (prepared.includes("$PAGE_")) prepared = prepared.replace(/\$PAGE_\d+(, \$PAGE_\d+)*/g, "");
  return prepared.replace(/KEY_SUMM|KEY_SUGG:?/g, "");
}

/** Leaves out a marker at the end of a growing text, which may still be incomplete. Shorter ones pass for words. */
export function withoutOpenMarker(text: string, shortest = 1): string {
  return text.replace(
    /(?:(?<!\$PAGE_\d{1,9}, ?)(?:\$PAGE_\d+, ?)+(?:\$P?[A-Z]*_?\d*)?|\$(?:[CP][A-Z]*_?\{?\d*)?|\bK(?:EY?)?|\bKEY_[A-Z]*)$/,
    (marker) => (marker.length < shortest ? marker : ""),
  );
}
