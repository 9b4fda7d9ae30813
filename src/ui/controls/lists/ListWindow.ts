const countedRows = 50;
/**
 * The browser rounds the position of the view, but not the heights of rows. So a row above may still reach this far
 * into it.
 */
const rounding = 1;

/**
 * Which rows of a long list are mounted, and the empty room above and below them. A row has one item, in a grid as many
 * as there are columns. It works in the list's own coordinates: 0 is where the first row begins. In a strip, whose
 * items stand side by side, "above" is before, and heights are widths.
 *
 * Rows that were never mounted have a guessed height. Where a guess proves wrong, the room above gives way, so that
 * what the user looks at stays in place; only where that room would be far too small or large must the view scroll along.
 */
export class ListWindow<T> {
  #items: readonly T[] = [];
  #keyOf: (item: T) => string = String;
  #columns = 1;
  readonly #heights = new Map<string, number>();
  #sum = 0;
  #firstGuess = 80;
  #start = 0;
  #end = 0;
  #above = 0;
  #viewTop = 0;

  get start(): number {
    return this.#start;
  }

  get end(): number {
    return this.#end;
  }

  /** Where the view began when it was last looked at. */
  get viewTop(): number {
    return this.#viewTop;
  }

  get roomAbove(): number {
    return Math.max(0, this.#above);
  }

  get roomBelow(): number {
    return (this.#rowCount - this.#end) * this.#guess;
  }

  get #guess(): number {
    return this.#heights.size ? this.#sum / this.#heights.size : this.#firstGuess;
  }

  get #rowCount(): number {
    return Math.ceil(this.#items.length / this.#columns);
  }

  #keyAt(row: number): string {
    return this.#keyOf(this.#items[row * this.#columns]!);
  }

  #heightAt(row: number): number {
    return this.#heights.get(this.#keyAt(row)) ?? this.#guess;
  }

  /** The row in which an item is now. */
  rowOf(index: number): number {
    return Math.floor(index / this.#columns);
  }

  /** Takes other items. The row at the top of the view stays there, whatever came or went above it. */
  setItems(items: readonly T[], keyOf: (item: T) => string, columns = 1): void {
    if (items === this.#items && columns === this.#columns) return;
    const viewed = new Map<string, { index: number; row: number; top: number }>();
    for (let row = this.#start, top = this.#above; row < this.#end; row++) {
      const height = this.#heightAt(row);
      if (top + height > this.#viewTop + rounding) {
        const first = row * this.#columns;
        for (const [offset, item] of this.#items.slice(first, first + this.#columns).entries()) {
          viewed.set(this.#keyOf(item), { index: first + offset, row, top });
        }
      }
      top += height;
    }
    // A row that comes behind the last one is there at once. A view at the end would slip back without it.
    const next = this.#end > 0 && this.#end === this.#rowCount ? 1 : 0;
    const mounted = this.#end - this.#start + next;
    if (columns !== this.#columns) this.#forgetHeights();
    this.#items = items;
    this.#keyOf = keyOf;
    this.#columns = columns;

    const anchor = this.#viewTop > 0 ? this.#findOneOf(viewed) : undefined;
    const row = anchor ? this.rowOf(anchor.index) : 0;
    this.#start = anchor ? Math.max(0, this.#start + row - anchor.before.row) : 0;
    this.#end = Math.min(this.#start + mounted, this.#rowCount);
    this.#above = anchor ? anchor.before.top - this.#heightBetween(this.#start, row) : 0;
  }

  #forgetHeights(): void {
    this.#firstGuess = this.#guess;
    this.#heights.clear();
    this.#sum = 0;
  }

  #findOneOf<Place extends { index: number }>(
    places: ReadonlyMap<string, Place>,
  ): { index: number; before: Place } | undefined {
    const placeOf = (item: T | undefined) => (item === undefined ? undefined : places.get(this.#keyOf(item)));
    for (const before of places.values()) {
      if (placeOf(this.#items[before.index]) === before) return { index: before.index, before };
    }
    const index = this.#items.findIndex((item) => placeOf(item));
    const before = placeOf(this.#items[index]);
    return before && { index, before };
  }

  #heightBetween(start: number, end: number): number {
    let height = 0;
    for (let row = start; row < end; row++) height += this.#heightAt(row);
    return height;
  }

  /**
   * Takes the real heights of the mounted rows. Returns how far the view must scroll so that the row at its top
   * stays in place. In a row whose lines are broken anew it is the text at the top of the view that stays.
   */
  measure(heights: readonly number[], viewTop: number, isReflowed: boolean): number {
    let top = this.#above;
    let grown = 0;
    for (const [offset, height] of heights.entries()) {
      const assumed = this.#heightAt(this.#start + offset);
      if (top + assumed <= viewTop + rounding) grown += height - assumed;
      else if (isReflowed && top < viewTop) grown += (viewTop - top) * (height / assumed - 1);
      top += assumed;
    }
    for (const [offset, height] of heights.entries()) this.#remember(this.#start + offset, height);

    const wanted = this.#above - grown;
    const expected = this.#expectedAbove();
    const fits = wanted >= expected / 2 && wanted <= expected * 2;
    this.#above = fits ? wanted : expected;
    this.#viewTop = viewTop + this.#above - wanted;
    return this.#above - wanted;
  }

  /** Exact near the top of the list, where it matters. */
  #expectedAbove(): number {
    const far = Math.max(0, this.#start - countedRows);
    return far * this.#guess + this.#heightBetween(far, this.#start);
  }

  #remember(row: number, height: number): void {
    const key = this.#keyAt(row);
    this.#sum += height - (this.#heights.get(key) ?? 0);
    this.#heights.set(key, height);
  }

  /**
   * Takes what the user sees. Returns whether other rows must be mounted for it, which is so when less than half a
   * view is left on a side; then a whole view is added, so that it happens seldom.
   */
  cover(viewTop: number, viewHeight: number): boolean {
    this.#viewTop = viewTop;
    const count = this.#rowCount;
    const bottom = this.#above + this.#heightBetween(this.#start, this.#end);
    const enoughAbove = this.#start === 0 || this.#above <= viewTop - viewHeight / 2;
    const enoughBelow = this.#end === count || bottom >= viewTop + viewHeight * 1.5;
    if (enoughAbove && enoughBelow) return false;

    const from = viewTop - viewHeight;
    let start = this.#start;
    let above = this.#above;
    while (start > 0 && above > from) above -= this.#heightAt(--start);
    while (start < count - 1 && above + this.#heightAt(start) <= from) above += this.#heightAt(start++);
    let end = start;
    for (let top = above; end < count && top < viewTop + viewHeight * 2; end++) top += this.#heightAt(end);
    if (start === this.#start && end === this.#end) return false;
    this.#start = start;
    this.#end = end;
    this.#above = above;
    return true;
  }

  /** Mounts a row that is far away. */
  jumpTo(row: number): void {
    if (row >= this.#start && row < this.#end) return;
    this.#start = row;
    this.#end = row + 1;
    this.#above = row * this.#guess;
  }

  /** Where a mounted row is. */
  topOf(row: number): number {
    return this.#above + this.#heightBetween(this.#start, row);
  }
}
