interface ListedPage<Item> {
  readonly items: readonly Item[];
  /** With those that can't be read. */
  readonly sentCount: number;
  /**
   * How many all pages have together. Where nobody tells, or there seem to be fewer than were sent, only a page with
   * nothing new is the end.
   */
  readonly total?: number | undefined;
}

interface WholeList<Item> {
  readonly items: readonly Item[];
  /** All of them could be read. */
  readonly isWhole: boolean;
}

/** Asks for page after page, however few the service lists at once. Returns undefined when one of them can't be had. */
export async function listAll<Item>(
  ask: (offset: number) => Promise<ListedPage<Item> | undefined>,
  idOf: (item: Item) => string | undefined,
): Promise<WholeList<Item> | undefined> {
  const all: Item[] = [];
  let isWhole = true;
  for (let offset = 0; ; ) {
    const page = await ask(offset);
    if (!page) return undefined;
    const { items, sentCount, total } = page;
    const known = new Set(all.map(idOf));
    const added = items.filter((item) => !known.has(idOf(item)));
    all.push(...added);
    isWhole &&= items.length === sentCount;
    offset += sentCount;
    if (added.length === 0 || offset === total) return { items: all, isWhole };
  }
}
