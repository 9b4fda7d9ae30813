import {
  memo,
  type ReactNode,
  type Ref,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from "react";
import { flushSync } from "react-dom";
import styles from "./KeyedList.module.css";
import { ListWindow } from "./ListWindow";

export interface KeyedListHandle {
  /** What scrolls: its `scrollTop` and its events tell the position. */
  readonly scroller: HTMLElement;
  scrollToKey(key: string, align?: "start" | "end"): void;
  scrollToEnd(): void;
}

interface KeyedListProps<T> {
  items: readonly T[];
  keyOf: (item: T) => string;
  /** Draws one row. Rows that are memoised draw again only when their item changed. */
  children: (item: T, index: number) => ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  /** Opens at the last row, as a conversation does. */
  startsAtEnd?: boolean;
  /** Called after each layout, before it is seen: the place to scroll along with content that grows. */
  onResize?: (scroller: HTMLElement) => void;
  className?: string;
  ariaLabel?: string;
  ref?: Ref<KeyedListHandle>;
}

interface ListRowProps<T> {
  item: T;
  index: number;
  count: number;
  draw: (item: T, index: number) => ReactNode;
}

/** Is not drawn again while the list only scrolls. */
const ListRow = memo(function ListRow<T>({ item, index, count, draw }: ListRowProps<T>) {
  return (
    <div role="listitem" aria-setsize={count} aria-posinset={index + 1}>
      {draw(item, index)}
    </div>
  );
}) as <T>(props: ListRowProps<T>) => ReactNode;

/**
 * A list that scrolls and mounts only the rows around the view. What it does while it scrolls or a row grows takes no
 * longer in a longer list.
 */
export function KeyedList<T>({
  items,
  keyOf,
  children,
  header,
  footer,
  startsAtEnd = false,
  onResize,
  className = "",
  ariaLabel,
  ref,
}: KeyedListProps<T>) {
  const [rowsInView] = useState(() => new ListWindow<T>());
  const [, draw] = useReducer((count: number) => count + 1, 0);
  const scroller = useRef<HTMLDivElement>(null);
  const rows = useRef<HTMLDivElement>(null);
  /** Where the view shall be once all rows around that place are mounted. */
  const aim = useRef<{ index: number; align: "start" | "end" } | "end" | undefined>(startsAtEnd ? "end" : undefined);
  /** As of the last layout. To ask the browser for them at each step of a scroll would cost more than the rest. */
  const sizes = useRef({ width: 0, view: 0, top: 0, rows: 0 });
  rowsInView.setItems(items, keyOf);

  function settle(): void {
    const view = scroller.current!;
    const box = rows.current!;
    if (view.clientHeight === 0) return; // the page is hidden
    const heights = Array.from(box.children, (row) => row.getBoundingClientRect().height);
    const { clientWidth, clientHeight, scrollTop } = view;
    const top = box.offsetTop;
    // Where rows became shorter, the browser has already cut the position to what is left of the list.
    const isAtEnd = scrollTop + clientHeight >= view.scrollHeight - 1;
    const position = isAtEnd ? Math.max(scrollTop, top + rowsInView.viewTop) : scrollTop;
    const isReflowed = clientWidth !== sizes.current.width;
    const rowsHeight = heights.reduce((sum, height) => sum + height, 0);
    sizes.current = { width: clientWidth, view: clientHeight, top, rows: rowsHeight };
    const wanted = position + rowsInView.measure(heights, position - top, isReflowed);
    box.style.paddingBlock = `${rowsInView.roomAbove}px ${rowsInView.roomBelow}px`;
    if (aim.current) view.scrollTop = aimedPosition(view);
    else if (wanted !== scrollTop) view.scrollTop = wanted;
    onResize?.(view);
    const stays = !aim.current && wanted === scrollTop && !onResize;
    if (rowsInView.cover((stays ? scrollTop : view.scrollTop) - top, clientHeight)) draw();
    else aim.current = undefined;
  }

  function aimedPosition(view: HTMLElement): number {
    if (aim.current === "end") return view.scrollHeight;
    const { index, align } = aim.current!;
    const { top, view: viewHeight } = sizes.current;
    return align === "start" ? top + rowsInView.topOf(index) : top + rowsInView.topOf(index + 1) - viewHeight;
  }

  function onScroll(): void {
    const { top, view } = sizes.current;
    if (view > 0 && rowsInView.cover(scroller.current!.scrollTop - top, view)) flushSync(draw);
  }

  function scrollTo(index: number, place: NonNullable<typeof aim.current>): void {
    if (index < 0) return;
    aim.current = place;
    rowsInView.jumpTo(index);
    flushSync(draw);
  }

  useImperativeHandle(ref, () => ({
    scroller: scroller.current!,
    scrollToKey(key, align = "start") {
      const index = items.findIndex((item) => keyOf(item) === key);
      scrollTo(index, { index, align });
    },
    scrollToEnd: () => scrollTo(items.length - 1, "end"),
  }));

  useLayoutEffect(settle);

  const settleAgain = useEffectEvent(settle);
  useLayoutEffect(() => {
    const isKnown = ({ target, contentRect }: ResizeObserverEntry) =>
      target === rows.current && contentRect.height === sizes.current.rows;
    const observer = new ResizeObserver((changes) => {
      if (!changes.every(isKnown)) settleAgain();
    });
    for (const element of [scroller.current!, ...scroller.current!.children]) observer.observe(element);
    return () => observer.disconnect();
  }, []);

  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div ref={scroller} className={`${styles.list} ${className}`} tabIndex={0} onScroll={onScroll}>
      <div>{header}</div>
      <div ref={rows} role="list" aria-label={ariaLabel}>
        {items.slice(rowsInView.start, rowsInView.end).map((item, offset) => {
          const index = rowsInView.start + offset;
          return <ListRow key={keyOf(item)} item={item} index={index} count={items.length} draw={children} />;
        })}
      </div>
      <div>{footer}</div>
    </div>
  );
}
