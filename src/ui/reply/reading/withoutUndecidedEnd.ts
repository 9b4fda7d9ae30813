const quotesAndItems = /^(?:[ \t]*(?:>|[-*+][ \t]|\d{1,9}[.)][ \t]))*[ \t]*/;

/** What may still become the beginning of a block. */
const undecided = [
  /^$/,
  /^(?:[-*+_=]+|#{1,6}|\d{1,9}[.)]?)[ \t]*$/, // an item, a rule, a heading or the line under one
  /^(?:`{1,2}|~{1,2}|`{3,}[^`]*|~{3,}.*)$/, // a fence of code
  /^\[[ x]\][ \t]*$/i, // the box of a task
  /^\[(?:[^\]^][^\]]{0,80}(?:\]|\]:.*)?)?$/, // the definition of a link
  /^<(?:[a-z/!?][^>]*)?$/i, // a block of HTML
];

/**
 * Leaves out what the end of a growing text can't tell yet, so that nothing shows that the next characters take back.
 */
export function withoutUndecidedEnd(text: string): string {
  const lineStart = text.lastIndexOf("\n") + 1;
  const content = text.slice(lineStart).replace(quotesAndItems, "");
  return undecided.some((pattern) => pattern.test(content)) ? text.slice(0, lineStart) : text;
}
