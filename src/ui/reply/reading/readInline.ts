/*
 * Turns the raw text of a block into inline pieces. `readPieces` jumps from one possible beginning
 * to the next, and `readPiece` offers it to the syntaxes listed for its first character, where the
 * first match wins; a character without an entry starts a written address. Runs of marks stay
 * unpaired until `pairMarks` joins them at the end. A syntax can also answer `unfinished`, which
 * drops the text from there on.
 */
import type { Inline } from "./Block";
import { InlineSource } from "./InlineSource";
import {
  appTag,
  codeSpan,
  emojiCode,
  entity,
  escapedCharacter,
  lineBreak,
  lineBreakTag,
  maths,
  unknownTag,
} from "./inlineSyntaxes";
import { type Piece, pairMarks, readMarkRun } from "./pairMarks";
import { readLinkTarget } from "./readLinkTarget";
import { type Definitions, type Match, matchAt, type Syntax, unfinished } from "./syntax";
import { trimAddress, writtenAddress } from "./writtenAddress";

/**
 * Reads the text of a paragraph, a heading or a cell. While it grows, marks that are still open at its end count as
 * closed, and what can't be told yet is left out, so that no mark shows as text.
 */
export function readInline(text: string, growing: boolean, definitions: Definitions): readonly Inline[] {
  const content = readPieces(new InlineSource(text, growing), definitions);
  const last = content.at(-1);
  // A new line begins with its first word.
  return growing && typeof last === "object" && last.type === "break" ? content.slice(0, -1) : content;
}

const emailAddress = /(?<![\w.+-])[\w.+-]+@(?:[a-z0-9-]+\.)+[a-z]{2,}(?!\w)/iuy;
const webAddress = new RegExp(writtenAddress, "iuy");
/**
 * Each key of `syntaxes` must stand in this class too, or the search passes over it and its
 * syntaxes are never tried.
 */
const beginnings = new RegExp(`${emailAddress.source}|${webAddress.source}|[<!:\`\\\\$[&\\n*_~]`, "giu");

function readPieces(source: InlineSource, definitions: Definitions): readonly Inline[] {
  const { text, growing } = source;
  const pieces: Piece[] = [];
  let from = 0;
  while (from < text.length) {
    const at = nextBeginning(text, from);
    pieces.push(text.slice(from, at));
    if (at === text.length) break;
    const match = readPiece(source, at, definitions);
    if (match === unfinished) break;
    pieces.push(match.piece, ...(match.more ?? []));
    from = match.end;
  }
  return pairMarks(pieces, growing);
}

/**
 * Setting `lastIndex` on every call lets the nested read of a link's text share this pattern with
 * the outer one.
 */
function nextBeginning(text: string, from: number): number {
  beginnings.lastIndex = from;
  return beginnings.exec(text)?.index ?? text.length;
}

function readPiece(source: InlineSource, at: number, definitions: Definitions): Match | typeof unfinished {
  const first = source.text[at]!;
  for (const syntax of syntaxes[first] ?? [address]) {
    const match = syntax(source, at, definitions);
    if (match) return match;
  }
  // Nothing fits, so the character is text. Moving on by one keeps the loop in `readPieces` from
  // standing still.
  return { end: at + 1, piece: first };
}

/** A longer one is a line, not emphasis. */
const longestMarkRun = 6;

/**
 * A run that touches the end of a growing text may get longer, and "*" means something else than
 * "**", so it waits.
 */
const emphasisMark: Syntax = (source, at) => {
  const length = source.runLength(at);
  const end = at + length;
  if (source.growing && end === source.text.length) return unfinished;
  const isMark = length <= longestMarkRun;
  return { end, piece: isMark ? readMarkRun(source.text, at, length) : source.text.slice(at, end) };
};

/**
 * One of the two patterns has matched here in `beginnings`, hence the `!`. The end counts only the
 * trimmed address, so what was cut off is read again as ordinary text. Within a link it stays
 * text, as links don't nest.
 */
const address: Syntax = ({ text, inLink }, at) => {
  const email = matchAt(emailAddress, text, at)?.[0];
  const written = email ?? trimAddress(matchAt(webAddress, text, at)![0]);
  const scheme = email ? "mailto:" : /^www/i.test(written) ? "http://" : "";
  const link: Inline = { type: "link", href: scheme + written, children: [written] };
  return { end: at + written.length, piece: inLink ? written : link };
};

const enclosedAddress: Syntax = ({ text, inLink }, at) => {
  const [whole, written = ""] = matchAt(/<([a-z][a-z0-9+.-]+:[^\s<>]*|[\w.+-]+@[\w.-]+)>/iy, text, at) ?? [];
  if (!whole || inLink) return undefined;
  const href = written.includes(":") ? written : `mailto:${written}`;
  return { end: at + whole.length, piece: { type: "link", href, children: [written] } };
};

/**
 * A link can show its text before its address is complete, but an image has nothing to show
 * without one and waits.
 */
const image: Syntax = (source, at, definitions) => {
  if (source.growing && at + 1 === source.text.length) return unfinished;
  if (source.text[at + 1] !== "[") return undefined;
  const target = readLinkTarget(source, at + 1, definitions);
  if (!target || target === unfinished) return target;
  if (target.href === undefined) return unfinished;
  return { end: target.end, piece: { type: "image", src: target.href, alt: target.text } };
};

const footnote: Syntax = ({ text, growing }, at, definitions) => {
  const [whole, label] = matchAt(/\[\^([^\]\s]{1,99})\]/y, text, at) ?? [];
  if (whole && growing && at + whole.length === text.length) return unfinished;
  const number = label && definitions.footnoteNumber(label);
  return whole && number ? { end: at + whole.length, piece: { type: "footnote", number } } : undefined;
};

/** Numbers of sources, such as "[1, 3]" and "[^2]". Those that nobody knows are left out beside known ones. */
const sourceNumbers: Syntax = ({ text, growing, inLink }, at, definitions) => {
  // With 1 and 3 known, "[1, 3, 9]" gives the badges 1 and 3 with a blank between them. When none
  // is known, the footnote and link syntaxes get their turn. A "(" behind the bracket leaves
  // "[1](…)" to the link.
  const [whole = "", written = ""] = matchAt(/\[([\^\d,\s]+)\](?!\()/y, text, at) ?? [];
  if (!whole || inLink || definitions.linkAddress(written) !== undefined) return undefined;
  const numbers = written.split(",").map((number) => number.replaceAll("^", "").trim());
  const [first, ...others] = numbers.filter((number) => definitions.isSource(number));
  if (first === undefined) return undefined;
  if (growing && at + whole.length === text.length) return unfinished;
  const badge = (number: string): Inline => ({ type: "reference", number });
  // Keeps the badge off the word before it: "so[1]" gets a blank, "so [1]" doesn't need another.
  const room = at > 0 && !/\s/.test(text[at - 1]!) ? " " : "";
  return {
    end: at + whole.length,
    piece: room,
    more: [badge(first), ...others.flatMap((number) => [" ", badge(number)])],
  };
};

const link: Syntax = (source, at, definitions) => {
  if (source.inLink) return undefined;
  const target = readLinkTarget(source, at, definitions);
  if (!target || target === unfinished) return target;
  const { end, href, text } = target;
  // The label's bracket is closed, so its text is read as finished even while the source grows.
  // Its marks pair only among themselves.
  const children = readPieces(new InlineSource(text, false, true), definitions);
  const [only] = children;
  // A source's badge in a link is one thing to tap, not two.
  const isReference = children.length === 1 && typeof only === "object" && only.type === "reference";
  return { end, piece: isReference ? { ...only, href } : { type: "link", href, children } };
};

/** By the character that they begin with, in the order in which they are tried. */
const syntaxes: Readonly<Record<string, readonly Syntax[]>> = {
  "<": [appTag, enclosedAddress, lineBreakTag, unknownTag],
  "!": [image],
  ":": [emojiCode],
  "`": [codeSpan],
  "\\": [maths, escapedCharacter],
  $: [maths],
  "[": [sourceNumbers, footnote, link],
  "&": [entity],
  "\n": [lineBreak],
  "*": [emphasisMark],
  _: [emphasisMark],
  "~": [emphasisMark],
};
