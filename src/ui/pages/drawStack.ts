import type { StackEntry } from "./StackEntry";

/** A page or a sheet as it is to be drawn now. */
export interface DrawnEntry {
  readonly entry: StackEntry;
  /** On its way out. */
  readonly closed: boolean;
  /** Moved aside by the page above. */
  readonly shifted: boolean;
  /** Something lies above it. Touches don't reach it. */
  readonly covered: boolean;
  /** Covered, but still to be seen, as below a sheet. */
  readonly inert: boolean;
  /** Wholly covered. It keeps its state and scroll positions, but costs nothing and can't take the focus. */
  readonly hidden: boolean;
}

export interface Drawing {
  readonly entries: readonly DrawnEntry[];
  /** How long the present movement takes, in milliseconds; 0 when all appears where it belongs. */
  readonly duration: number;
  readonly easing: string;
}

export const emptyDrawing: Drawing = { entries: [], duration: 0, easing: "linear" };

/** How the entries look, from the bottom to the top. Settled are those that have finished coming in. */
export function drawEntries(
  entries: readonly StackEntry[],
  closing: ReadonlySet<StackEntry>,
  settled: ReadonlySet<StackEntry>,
): DrawnEntry[] {
  const drawn: DrawnEntry[] = [];
  let above: StackEntry | undefined;
  let page: StackEntry | undefined;
  for (const entry of [...entries].reverse()) {
    const closed = closing.has(entry);
    const hidden = !closed && page !== undefined && settled.has(page);
    drawn.unshift({
      entry,
      closed,
      shifted: !closed && page?.transition.motion === "slide",
      covered: above !== undefined,
      // Not before the movement ends: to make a long page inert takes time, and nobody can touch it meanwhile.
      inert: !closed && !hidden && above !== undefined && settled.has(above),
      hidden,
    });
    if (closed) continue;
    above = entry;
    if (!entry.transition.seeThrough) page = entry;
  }
  return drawn;
}
