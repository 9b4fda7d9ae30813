import { KeyedItems, type KeyedItemsProps } from "./KeyedItems";

export type { KeyedListHandle } from "./KeyedItems";

interface KeyedListProps<T> extends KeyedItemsProps<T> {
  /** Opens at the last row, as a conversation does. */
  startsAtEnd?: boolean;
  /** Called after each layout, before it is seen: the place to scroll along with content that grows. */
  onResize?: (scroller: HTMLElement) => void;
}

/**
 * A list that scrolls and mounts only the rows around the view. What it does while it scrolls or a row grows takes no
 * longer in a longer list.
 */
export function KeyedList<T>(props: KeyedListProps<T>) {
  return <KeyedItems {...props} arrangement="list" />;
}
