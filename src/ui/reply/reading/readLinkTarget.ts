import { decodeEntity } from "./decodeEntity";
import type { InlineSource } from "./InlineSource";
import { type Definitions, longestWait, matchAt, unfinished } from "./syntax";

export interface LinkTarget {
  /** Where the link ends in the source. */
  readonly end: number;
  readonly text: string;
  /** Undefined while the address is being written. */
  readonly href: string | undefined;
}

/** The address in its brackets, maybe with a title, which the reply doesn't show. */
const destination =
  /\(\s*(?:<([^<>\n]*)>|((?:[^\s()\\]|\\.|\((?:[^\s()\\]|\\.)*\))*))(?:\s+(?:"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*'|\((?:[^()\\]|\\.)*\)))?\s*\)/sy;

/** As much of it as has been written. */
const openDestination =
  /\(\s*(?:<[^<>\n]*>?|(?:[^\s()\\]|\\.|\((?:[^\s()\\]|\\.)*\))*(?:\((?:[^\s()\\]|\\.)*)?\\?)(?:\s+(?:["'(].*)?)?$/y;

/** A longer one names nothing. */
const longestLabel = 999;

function unescapeText(text: string): string {
  return text.replace(/\\([!-/:-@[-`{-~])|&#?[a-z0-9]+;/gi, (found, escaped) => escaped ?? decodeEntity(found));
}

/** Reads `[text](address "title")`, `[text][label]` or `[label]` from the first bracket on. */
export function readLinkTarget(
  source: InlineSource,
  at: number,
  definitions: Definitions,
): LinkTarget | typeof unfinished | undefined {
  const { text, growing } = source;
  const closing = source.closingBracket(at);
  if (closing === undefined) return growing && text.length - at <= longestWait ? unfinished : undefined;
  const label = text.slice(at + 1, closing);
  const after = closing + 1;
  if (growing && after === text.length) return unfinished;
  if (text[after] === "(") {
    const match = matchAt(destination, text, after);
    if (match) {
      const [whole, enclosed, plain = ""] = match;
      return { end: after + whole.length, text: label, href: unescapeText(enclosed ?? plain) };
    }
    const mayClose = growing && source.next("\n", after) === Number.POSITIVE_INFINITY;
    if (mayClose && matchAt(openDestination, text, after)) return { end: text.length, text: label, href: undefined };
  }
  const secondClosing = text[after] === "[" ? source.closingBracket(after) : undefined;
  const name = (secondClosing && text.slice(after + 1, secondClosing)) || label;
  const href = name.length <= longestLabel ? definitions.linkAddress(name) : undefined;
  return href === undefined ? undefined : { end: (secondClosing ?? closing) + 1, text: label, href };
}
