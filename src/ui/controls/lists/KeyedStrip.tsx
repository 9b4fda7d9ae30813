import { KeyedItems, type KeyedItemsProps } from "./KeyedItems";

interface KeyedStripProps<T> extends KeyedItemsProps<T> {
  /** Between the items, in px. */
  gap?: number;
}

/**
 * Items side by side that scroll, as `KeyedList` does: only those around the view are mounted. They have their own
 * width; the strip is as high as the highest. Padding of its class name stands before the first and after the last.
 */
export function KeyedStrip<T>({ gap = 8, ...strip }: KeyedStripProps<T>) {
  return <KeyedItems {...strip} gap={gap} arrangement="strip" />;
}
