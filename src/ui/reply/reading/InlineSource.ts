/**
 * A text in which marks are looked up. Each search goes on where the last one ended,
 * so that a text full of marks that never close is still read in one go.
 */
export class InlineSource {
  readonly text: string;
  /** More text may follow: what its end can't tell yet isn't settled. */
  readonly growing: boolean;
  /** The text of a link holds no further links. */
  readonly inLink: boolean;
  /** The last search for each mark: where it began and what it found. */
  readonly #searches = new Map<string | number, { readonly from: number; readonly found: number }>();
  #closingBrackets: ReadonlyMap<number, number> | undefined;

  constructor(text: string, growing: boolean, inLink = false) {
    this.text = text;
    this.growing = growing;
    this.inLink = inLink;
  }

  /** The next place of a mark, or infinity. */
  next(mark: string, from: number): number {
    return this.#search(mark, from, () => this.text.indexOf(mark, from));
  }

  /** The text on this line between two places, or undefined when the second one is on no line or a later one. */
  onLine(from: number, to: number): string | undefined {
    return to < this.next("\n", from) ? this.text.slice(from, to) : undefined;
  }

  runLength(at: number): number {
    let end = at + 1;
    while (this.text[end] === this.text[at]) end++;
    return end - at;
  }

  /** The run of exactly so many backticks that closes a code span, or infinity. */
  closingBackticks(length: number, from: number): number {
    return this.#search(length, from, () => {
      let index = this.text.indexOf("`", from);
      while (index >= 0) {
        const run = this.runLength(index);
        if (run === length) break;
        index = this.text.indexOf("`", index + run);
      }
      return index;
    });
  }

  #search(mark: string | number, from: number, find: () => number): number {
    const known = this.#searches.get(mark);
    if (known && known.from <= from && from <= known.found) return known.found;
    const index = find();
    const found = index < 0 ? Number.POSITIVE_INFINITY : index;
    this.#searches.set(mark, { from, found });
    return found;
  }

  /** The bracket that closes the one at this place. */
  closingBracket(at: number): number | undefined {
    this.#closingBrackets ??= this.#matchBrackets();
    return this.#closingBrackets.get(at);
  }

  #matchBrackets(): Map<number, number> {
    const closing = new Map<number, number>();
    const open: number[] = [];
    const marks = /\\.|`+|[[\]]/gs;
    for (let match = marks.exec(this.text); match; match = marks.exec(this.text)) {
      const [mark] = match;
      if (mark === "[") open.push(match.index);
      else if (mark === "]") {
        const opening = open.pop();
        if (opening !== undefined) closing.set(opening, match.index);
      } else if (mark[0] === "`") {
        const end = this.closingBackticks(mark.length, marks.lastIndex);
        if (end < this.text.length) marks.lastIndex = end + mark.length;
      }
    }
    return closing;
  }
}
