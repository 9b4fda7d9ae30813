/*
 * Recognises the marks that can stand within a line. Each syntax looks at one place of the text
 * and answers with the piece found and the place behind it, with undefined when the mark is none,
 * or with `unfinished` when only more text can tell. That last answer mostly depends on `growing`,
 * so the same characters may wait in a growing reply and be text in a complete one.
 */
import type { Inline } from "./Block";
import { decodeEntity } from "./decodeEntity";
import { inlineMaths } from "./mathsSyntax";
import { longestWait, matchAt, type Syntax, unfinished } from "./syntax";

/** The app's own tags. They open and close on one line. */
const appTags: Readonly<Record<string, (content: string) => Inline>> = {
  Ref: (number) => ({ type: "reference", number }),
  Error: () => ({ type: "status", status: "Error" }),
  Warning: () => ({ type: "status", status: "Warning" }),
  Info: () => ({ type: "status", status: "Info" }),
  Generate: () => ({ type: "typingMark" }),
};

export const appTag: Syntax = (source, at) => {
  const name = matchAt(/<(Ref|Error|Warning|Info|Generate)>/y, source.text, at)?.[1];
  if (!name) return undefined;
  const start = at + name.length + 2;
  // For a Ref tag round "2" at place 0, the content starts at 5, the closing tag at 6, and the
  // piece ends at 12. Without a closing tag this is infinity, which `onLine` turns down.
  const end = source.next(`</${name}>`, start);
  const content = source.onLine(start, end);
  if (content !== undefined) return { end: end + name.length + 3, piece: appTags[name]!(content) };
  // Once the line has ended the tag can't close any more, so there is nothing to wait for.
  return source.growing && source.next("\n", start) === Number.POSITIVE_INFINITY ? unfinished : undefined;
};

/** A table's cell has no other way to break a line. */
export const lineBreakTag: Syntax = ({ text }, at) => {
  const tag = matchAt(/<br\s*\/?>/iy, text, at);
  return tag ? { end: at + tag[0].length, piece: { type: "break" } } : undefined;
};

/** Any other tag is text. */
export const unknownTag: Syntax = ({ text, growing }, at) => {
  const tag = matchAt(/<\/?[a-z][^<>]*>/iy, text, at);
  if (tag) return { end: at + tag[0].length, piece: tag[0] };
  return growing && matchAt(/<[a-z/:.]*$/iy, text, at) ? unfinished : undefined;
};

/** It stands alone: in "user:id:123" there is none. */
export const emojiCode: Syntax = ({ text, growing }, at) => {
  const code = matchAt(/(?<!\w):([+-]1|100|1234|\d*[a-z][a-z0-9_+-]*):(?!\w)/y, text, at);
  if (code) return { end: at + code[0].length, piece: { type: "emoji", name: code[1]! } };
  return growing && matchAt(/(?<!\w):[a-z0-9_+-]*$/y, text, at) ? unfinished : undefined;
};

const color = /^(?:#[0-9a-f]{6}|rgb\(\d{1,3}, ?\d{1,3}, ?\d{1,3}\)|hsl\(\d{1,3}, ?\d{1,3}%, ?\d{1,3}%\))$/i;

/** No code begins like this: the backtick before it stands for itself. */
const noCode = /(?:[)\]},.;:!?'"]*\s|[\u3000-\u303F\uFF00-\uFFEF])/y;

/**
 * The whole run of backticks is taken at once, closed or not, so that no shorter span is looked
 * for within it.
 */
export const codeSpan: Syntax = (source, at) => {
  const length = source.runLength(at);
  const start = at + length;
  const end = source.closingBackticks(length, start);
  if (end < source.text.length) {
    const text = source.text.slice(start, end).replaceAll("\n", " ").trim();
    return { end: end + length, piece: { type: "code", text, color: color.test(text) ? text : undefined } };
  }
  const mayClose = source.growing && source.text.length - start <= longestWait && !matchAt(noCode, source.text, start);
  if (!mayClose) return { end: start, piece: "`".repeat(length) };
  // Backticks at the end may be the first part of the closing run and mustn't flash up as code:
  // "``a`" shows "a" for now.
  const text = source.text.slice(start).replace(/`+$/, "").replaceAll("\n", " ").trim();
  return text ? { end: source.text.length, piece: { type: "code", text } } : unfinished;
};

/** What follows a single dollar that never closes: a price, or a name and then words. */
const noFormula = /\$(?:[\s\d]|.*(?:\s\p{L}{3}|\p{Lo}))/uy;

export const maths: Syntax = (source, at) => {
  for (const { opening, closing, pattern, display } of inlineMaths) {
    if (!source.text.startsWith(opening, at)) continue;
    const start = at + opening.length;
    const lineEnd = source.next("\n", start);
    // The pattern runs only when the closing mark is on this line, which spares a scan for each
    // mark that never closes.
    const formula = source.next(closing, start) < lineEnd ? matchAt(pattern, source.text, at) : null;
    if (formula) return { end: at + formula[0].length, piece: { type: "maths", tex: formula[1]!, display } };
    const mayClose = source.growing && lineEnd === Number.POSITIVE_INFINITY;
    // A single dollar is often a price. "$5" is shown at once instead of being held back as a
    // formula.
    if (mayClose && !(opening === "$" && matchAt(noFormula, source.text, at))) return unfinished;
  }
  return undefined;
};

export const escapedCharacter: Syntax = ({ text, growing }, at) => {
  if (at + 1 === text.length) return growing ? unfinished : undefined;
  // Takes the backslash alone and leaves the line's end to be read as a break.
  if (text[at + 1] === "\n") return { end: at + 1, piece: "" };
  // Only ASCII punctuation can be escaped; before a letter the backslash stays.
  return /[!-/:-@[-`{-~]/.test(text[at + 1]!) ? { end: at + 2, piece: text[at + 1]! } : undefined;
};

export const entity: Syntax = ({ text, growing }, at) => {
  const entity = matchAt(/&(?:[a-z][a-z0-9]*|#\d{1,7}|#x[0-9a-f]{1,6});/iy, text, at);
  if (entity) return { end: at + entity[0].length, piece: decodeEntity(entity[0]) };
  return growing && matchAt(/&#?[a-z0-9]{0,32}$/iy, text, at) ? unfinished : undefined;
};

/** Lines stay as they were written. */
export const lineBreak: Syntax = ({ text }, at) => {
  const end = at + matchAt(/\n[ \t]*/y, text, at)![0].length;
  // A break with nothing but blanks behind it is unfinished even in a complete text.
  return end === text.length ? unfinished : { end, piece: { type: "break" } };
};
