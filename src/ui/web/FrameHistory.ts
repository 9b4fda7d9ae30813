import type { PagePlace } from "./frameMessages";
import type { PageIframe } from "./PageIframe";

/** A page that a frame has shown, as one comes back to it. */
export interface FrameEntry {
  /** What was asked for first. Redirects have led on to `address`. */
  readonly asked: string;
  readonly address: string;
  readonly title: string;
  readonly icon?: string | undefined;
  readonly place?: PagePlace | undefined;
  /** The page that led there. Absent where a person asked for it, or the page itself has changed its address. */
  readonly ledBy?: string | undefined;
  /** The page has gone on to its next address before anybody had touched it. "Back" passes over it, as in browsers. */
  readonly isPassed?: boolean;
}

interface Entry extends FrameEntry {
  /** Where it was shown last. Undefined when it has to be loaded, or when the app draws it. */
  readonly shownIn: PageIframe | undefined;
}

/** Where a page comes in the list: behind the current one, or in the place of the one with this index. */
export type ListPlace = "new" | number;

/** As in browsers. A page that writes on and on pushes out its own entries. */
const mostPages = 50;
/** Of all addresses and icons, in characters: the device keeps the list, too. */
const longestList = 2_000_000;

/** A frame's own list of pages. The browser's history knows nothing of it. */
export class FrameHistory {
  #entries: readonly Entry[];
  index: number;

  constructor(pages: readonly FrameEntry[], index: number) {
    this.#entries = pages.map((page) => ({ ...page, shownIn: undefined }));
    this.index = index;
  }

  get pages(): readonly FrameEntry[] {
    return this.#entries;
  }

  get current(): Entry | undefined {
    return this.#entries[this.index];
  }

  /** Whether the way to an entry loads nothing, as it stands in this document. */
  isIn(document: PageIframe | undefined, index = this.index): boolean {
    return document !== undefined && this.#entries[index]?.shownIn === document;
  }

  /** Where "back" leads from an entry, or -1. */
  before(index: number): number {
    return this.#entries.slice(0, index).findLastIndex(({ isPassed }) => !isPassed);
  }

  put(page: FrameEntry, listPlace: ListPlace, shownIn: PageIframe | undefined): void {
    const index = listPlace === "new" ? this.index + 1 : listPlace;
    const rest = listPlace === "new" ? [] : this.#entries.slice(index + 1);
    const entries = [...this.#entries.slice(0, index), { ...page, shownIn }, ...rest];
    this.#entries = entries.slice(Math.min(countOldest(entries), index));
    this.index = index - entries.length + this.#entries.length;
  }

  change(change: Partial<FrameEntry>): void {
    if (this.current) this.put({ ...this.current, ...change }, this.index, this.current.shownIn);
  }
}

/** How many of the oldest pages find no room in the list. */
function countOldest(entries: readonly Entry[]): number {
  let length = 0;
  const newestOfThem = entries.findLastIndex(({ asked, address, ledBy = "", icon = "" }, index) => {
    length += asked.length + address.length + ledBy.length + icon.length;
    return length > longestList || entries.length - index > mostPages;
  });
  return newestOfThem + 1;
}
