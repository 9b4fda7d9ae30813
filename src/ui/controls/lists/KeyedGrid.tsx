import { KeyedItems, type KeyedItemsProps } from "./KeyedItems";

interface KeyedGridProps<T> extends KeyedItemsProps<T> {
  columns: number;
  /** Between the tiles, in px. */
  gap?: number;
}

/**
 * A grid that scrolls, as `KeyedList` does: only the tiles around the view are mounted. The tiles of a row are as wide
 * as one another, and as high as the highest.
 */
export function KeyedGrid<T>({ gap = 8, ...grid }: KeyedGridProps<T>) {
  return <KeyedItems {...grid} gap={gap} arrangement="grid" />;
}
