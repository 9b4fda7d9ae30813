import { expectOtherLayer } from "../touch/press";
import { type Drawing, drawEntries, emptyDrawing } from "./drawStack";
import type { StackEntry } from "./StackEntry";

/** The browser begins a movement a little after it was asked to. */
const movementMargin = 50;

/** How pages and sheets come and go on the screen. What has been closed is drawn until the movement is over, and ends then. */
export class StackMovement {
  readonly #onDraw: () => void;
  /** The open entries and those that are still on their way out, from the bottom to the top. */
  #drawn: readonly StackEntry[] = [];
  #closing: ReadonlySet<StackEntry> = new Set();
  /** Closed, but perhaps still on the screen. */
  #gone: StackEntry[] = [];
  #settled: ReadonlySet<StackEntry> = new Set();
  #end: ReturnType<typeof setTimeout> | undefined;

  /** What the screen shows. A new object after each change. */
  drawing: Drawing = emptyDrawing;

  constructor(onDraw: () => void) {
    this.#onDraw = onDraw;
  }

  /** These entries are open now, in place of those `before`. `still` leaves out the movement. */
  show(entries: readonly StackEntry[], before: readonly StackEntry[], still: boolean): void {
    const top = entries.at(-1)!;
    const comes = !before.includes(top);
    const gone = before.filter((entry) => !entries.includes(entry));
    const visible = new Set(this.drawing.entries.filter(({ hidden }) => !hidden).map(({ entry }) => entry));
    const leaving = this.#drawn.filter((entry) => !entries.includes(entry) && visible.has(entry));
    this.#gone.push(...gone);
    this.#drawn = withLeaving(entries, leaving, this.#drawn, comes);
    if (!comes) this.#closing = new Set([...this.#closing, ...gone]);

    const { transition } = comes ? top : (gone.at(-1) ?? top);
    const duration = still || before.length === 0 ? 0 : comes ? transition.open : transition.close;
    clearTimeout(this.#end);
    if (duration) {
      expectOtherLayer(comes);
      this.#end = setTimeout(() => this.#settle(entries), duration + movementMargin);
      this.#draw(duration, transition.easing);
    } else this.#settle(entries);
  }

  /** The movement is over: what went ends, and what is covered is hidden. */
  #settle(entries: readonly StackEntry[]): void {
    this.#drawn = entries;
    this.#closing = new Set();
    this.#settled = new Set(entries);
    this.#draw(0, "linear");
    for (const entry of this.#gone.splice(0)) queueMicrotask(() => entry.end()); // React has taken it off by then
  }

  #draw(duration: number, easing: string): void {
    this.drawing = { entries: drawEntries(this.#drawn, this.#closing, this.#settled), duration, easing };
    this.#onDraw();
  }
}

/** What leaves stays below what was above it, and below the entry that comes. */
function withLeaving(
  entries: readonly StackEntry[],
  leaving: readonly StackEntry[],
  drawnBefore: readonly StackEntry[],
  comes: boolean,
): readonly StackEntry[] {
  const drawn = [...entries];
  for (const entry of leaving) {
    const above = drawnBefore.slice(drawnBefore.indexOf(entry)).find((other) => entries.includes(other));
    const place = above ? drawn.indexOf(above) : comes ? drawn.length - 1 : drawn.length;
    drawn.splice(place, 0, entry);
  }
  return drawn;
}
