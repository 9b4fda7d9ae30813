import type { Inline } from "./Block";

/** A run of "*", "_" or "~" that may open or close emphasis. */
export interface MarkRun {
  readonly mark: string;
  readonly length: number;
  readonly canOpen: boolean;
  readonly canClose: boolean;
  /** While the text grows, what follows counts as emphasised although the run isn't closed yet. */
  readonly likelyOpens: boolean;
}

export type Piece = Inline | MarkRun;

interface OpenRun {
  readonly run: MarkRun;
  length: number;
  content: Inline[];
}

/** Deeper nesting is no text that anybody wrote to be read. */
const maxOpenRuns = 24;

const space = /\s/;
const punctuation = /[\p{P}\p{S}]/u;
const wordless = /[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Hangul}\u3000-\u303F\uFF00-\uFFEF]/u;
const asciiWord = /[A-Za-z0-9)]/;

function codePointBefore(text: string, at: number): string {
  return at === 0 ? "\n" : (/.$/su.exec(text.slice(Math.max(0, at - 2), at))?.[0] ?? "\n");
}

export function readMarkRun(text: string, at: number, length: number): MarkRun {
  const before = codePointBefore(text, at);
  const after = String.fromCodePoint(text.codePointAt(at + length) ?? 10);
  const mark = text[at]!;
  // Scripts without blanks between words have no other place for a mark than beside a letter.
  const edge = (character: string) => space.test(character) || punctuation.test(character) || wordless.test(character);
  const opening = !space.test(after) && (!punctuation.test(after) || edge(before));
  const closing = !space.test(before) && (!punctuation.test(before) || edge(after));
  // Inside a word "_" belongs to a name, and a single "~" stands between two numbers.
  const staysInWord = mark === "_" || (mark === "~" && length === 1);
  const canOpen = opening && (!staysInWord || !closing || punctuation.test(before));
  return {
    mark,
    length,
    canOpen,
    canClose: closing && (!staysInWord || !opening || punctuation.test(after)),
    likelyOpens: canOpen && !asciiWord.test(before) && (mark !== "~" || length === 2),
  };
}

function append(content: Inline[], piece: Inline): void {
  const last = content.length - 1;
  if (typeof piece === "string" && typeof content[last] === "string") content[last] += piece;
  else if (piece !== "") content.push(piece);
}

function closes(closer: MarkRun, length: number, open: OpenRun): boolean {
  if (open.run.mark !== closer.mark) return false;
  if (closer.mark === "~") return open.length === length;
  const ambiguous = (open.run.canClose || closer.canOpen) && (open.run.length + closer.length) % 3 === 0;
  return !ambiguous || (open.run.length % 3 === 0 && closer.length % 3 === 0);
}

function emphasised(mark: string, length: number, children: readonly Inline[]): Inline {
  if (mark === "~") return { type: "strikethrough", children };
  return { type: length === 2 ? "strong" : "emphasis", children };
}

/** Turns paired runs into emphasis. Runs without a partner become text, or are closed at the end of a growing text. */
export function pairMarks(pieces: readonly Piece[], growing: boolean): readonly Inline[] {
  const content: Inline[] = [];
  const open: OpenRun[] = [];
  const innermost = () => open.at(-1)?.content ?? content;

  const leave = (asText: boolean) => {
    const { run, length, content: inner } = open.pop()!;
    if (asText) {
      append(innermost(), run.mark.repeat(length));
      for (const piece of inner) append(innermost(), piece);
    } else if (inner.length) {
      const single = length % 2 === 1 && run.mark !== "~" ? [emphasised(run.mark, 1, inner)] : inner;
      append(innermost(), length > 1 ? emphasised(run.mark, 2, single) : single[0]!);
    }
  };

  for (const piece of pieces) {
    if (typeof piece === "string" || "type" in piece) {
      append(innermost(), piece);
      continue;
    }
    let { length } = piece;
    while (piece.canClose && length > 0) {
      const partner = open.findLastIndex((run) => closes(piece, length, run));
      if (partner < 0) break;
      while (open.length > partner + 1) leave(true);
      const opener = open[partner]!;
      const used = Math.min(2, length, opener.length);
      const node = emphasised(piece.mark, used, opener.content);
      length -= used;
      opener.length -= used;
      opener.content = [node];
      if (opener.length === 0) {
        open.pop();
        append(innermost(), node);
      }
    }
    const opens = piece.canOpen && open.length < maxOpenRuns && (piece.mark !== "~" || length <= 2);
    if (length > 0 && opens) open.push({ run: piece, length, content: [] });
    else append(innermost(), piece.mark.repeat(length));
  }
  while (open.length) leave(!(growing && open.at(-1)!.run.likelyOpens));
  return content;
}
