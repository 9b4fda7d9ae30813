const quotesAndItems = /^(?:[ \t]*(?:>|[-*+][ \t]|\d{1,9}[.)][ \t]))*[ \t]*/;
const fenceLine = new RegExp(`${quotesAndItems.source}(\`{3,}(?=[^\`\\n]*$)|~{3,})(.*)`, "gm");

/** Of code, and of its end. */
const fence = /^(?:`{1,2}|~{1,2}|`{3,}[^`]*|~{3,}.*)$/;

/** What may still become the beginning of a block. */
const undecided = [
  /^$/,
  /^(?:[-*+_=]+|#{1,6}|\d{1,9}[.)]?)[ \t]*$/, // an item, a rule, a heading or the line under one
  fence,
  /^\[[ x]\][ \t]*$/i, // the box of a task
  /^\[(?:[^\]^][^\]]{0,80}(?:\]|\]:.*)?)?$/, // the definition of a link
  /^\[\^[^\]]*\]?$/, // a footnote
  /^<(?:[a-z/!?][^>]*)?$/i, // a block of HTML
  /^(?:\$\$?|\\[[(]?)[ \t]*$/, // a block of maths
];

function endsInCode(text: string): boolean {
  let opening = "";
  for (const [, marks = "", language = ""] of text.matchAll(fenceLine)) {
    if (!opening) opening = marks;
    else if (marks.startsWith(opening) && !language.trim()) opening = "";
  }
  return opening !== "";
}

/**
 * Leaves out what the end of a growing text can't tell yet, so that nothing shows that the next characters take back.
 */
export function withoutUndecidedEnd(text: string): string {
  const lineStart = text.lastIndexOf("\n") + 1;
  const content = text.slice(lineStart).replace(quotesAndItems, "");
  const waits = (endsInCode(text) ? [fence] : undecided).some((pattern) => pattern.test(content));
  return waits ? text.slice(0, lineStart) : text;
}
