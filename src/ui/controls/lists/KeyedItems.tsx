import {
  type CSSProperties,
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
import { afterFrame } from "../../../platform/frames";
import { wantsNoMotion } from "../wantsNoMotion";
import styles from "./KeyedItems.module.css";
import { ListWindow } from "./ListWindow";
import { downwards, sideways } from "./scrollAxis";

type Alignment = "start" | "center" | "end";

export interface KeyedListHandle {
  scrollToKey(key: string, align?: Alignment): void;
  scrollToEnd(): void;
  /** Glides to the beginning. From far away it jumps near it first, since rows that come into the list end a glide. */
  glideToStart(): void;
}

export interface KeyedItemsProps<T> {
  items: readonly T[];
  keyOf: (item: T) => string;
  /** Draws one item. What is memoised draws again only when its item changed. */
  children: (item: T, index: number) => ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  /** Opens with this item in view: what is chosen, for instance. */
  startsAtKey?: string | undefined;
  /** Where in the view it is then: in the middle, unless told otherwise. */
  startAlign?: Alignment;
  className?: string | undefined;
  ariaLabel?: string | undefined;
  ref?: Ref<KeyedListHandle> | undefined;
}

interface ArrangedItemsProps<T> extends KeyedItemsProps<T> {
  arrangement: "list" | "grid" | "strip";
  columns?: number;
  gap?: number;
  startsAtEnd?: boolean;
  onResize?: ((scroller: HTMLElement) => void) | undefined;
}

interface ListItemProps<T> {
  item: T;
  index: number;
  count: number;
  draw: (item: T, index: number) => ReactNode;
}

/** Is not drawn again while the list only scrolls. */
const ListItem = memo(function ListItem<T>({ item, index, count, draw }: ListItemProps<T>) {
  return (
    <div role="listitem" aria-setsize={count} aria-posinset={index + 1}>
      {draw(item, index)}
    </div>
  );
}) as <T>(props: ListItemProps<T>) => ReactNode;

/** What `KeyedList`, `KeyedGrid` and `KeyedStrip` have in common. */
export function KeyedItems<T>({
  items,
  keyOf,
  children,
  header,
  footer,
  arrangement,
  columns = 1,
  gap = 0,
  startsAtKey,
  startAlign = "center",
  startsAtEnd = false,
  onResize,
  className = "",
  ariaLabel,
  ref,
}: ArrangedItemsProps<T>) {
  const axis = arrangement === "strip" ? sideways : downwards;
  const [rowsInView] = useState(() => new ListWindow<T>());
  const [, draw] = useReducer((count: number) => count + 1, 0);
  const scroller = useRef<HTMLDivElement>(null);
  const rows = useRef<HTMLDivElement>(null);
  /** Where the view shall be once all rows around that place are mounted. */
  const aim = useRef<{ row: number; align: Alignment } | "end" | undefined>(startsAtEnd ? "end" : undefined);
  const firstKey = useRef(startsAtKey);
  /** As of the last layout. To ask the browser for them at each step of a scroll would cost more than the rest. */
  const sizes = useRef({ breadth: 0, columns, view: 0, top: 0, rows: 0 });
  rowsInView.setItems(items, keyOf, columns);
  if (firstKey.current !== undefined && items.length > 0) {
    aimAt(firstKey.current, startAlign);
    firstKey.current = undefined;
  }

  function settle(): void {
    const view = scroller.current!;
    const box = rows.current!;
    // In a sheet that is as high as its content, the room for the rows must be there first.
    if (axis.viewLength(view) === 0) makeRoom();
    const viewLength = axis.viewLength(view);
    if (viewLength === 0) return; // the page is hidden
    const heights = [...box.children]
      .filter((_, index) => index % columns === 0)
      .map((item) => axis.lengthOf(item.getBoundingClientRect()));
    const breadth = axis.breadth(view);
    const scrolled = axis.position(view);
    const top = axis.startOf(box, view);
    // Where rows became shorter, the browser has already cut the position to what is left of the list.
    const isAtEnd = scrolled + viewLength >= axis.contentLength(view) - 1;
    const isCut = isAtEnd && rowsInView.viewTop > 0;
    const position = isCut ? Math.max(scrolled, top + rowsInView.viewTop) : scrolled;
    const isReflowed = breadth !== sizes.current.breadth || columns !== sizes.current.columns;
    const rowsHeight = heights.reduce((sum, height) => sum + height, 0);
    sizes.current = { breadth, columns, view: viewLength, top, rows: rowsHeight };
    const wanted = position + rowsInView.measure(heights, position - top, isReflowed);
    makeRoom();
    if (aim.current) axis.scrollTo(view, aimedPosition(view));
    else if (wanted !== scrolled) axis.scrollTo(view, wanted);
    onResize?.(view);
    const stays = !aim.current && wanted === scrolled && !onResize;
    if (rowsInView.cover((stays ? scrolled : axis.position(view)) - top, viewLength)) draw();
    else aim.current = undefined;
  }

  function makeRoom(): void {
    rows.current!.style[axis.padding] = `${rowsInView.roomAbove}px ${rowsInView.roomBelow}px`;
  }

  function aimedPosition(view: HTMLElement): number {
    if (aim.current === "end") return axis.contentLength(view);
    const { row, align } = aim.current!;
    const { top, view: viewLength } = sizes.current;
    const start = top + rowsInView.topOf(row);
    const end = top + rowsInView.topOf(row + 1) - viewLength;
    return { start, center: (start + end) / 2, end }[align];
  }

  function onScroll(): void {
    const { top, view, breadth } = sizes.current;
    const position = axis.position(scroller.current!);
    // With the lines broken anew the browser may have cut the position, which `settle` mends by the one known here.
    if (view === 0 || axis.breadth(scroller.current!) !== breadth) return;
    if (rowsInView.cover(position - top, view)) flushSync(draw);
  }

  function aimAt(key: string, align: Alignment): void {
    const index = items.findIndex((item) => keyOf(item) === key);
    if (index < 0) return;
    const row = rowsInView.rowOf(index);
    aim.current = { row, align };
    rowsInView.jumpTo(row);
  }

  useImperativeHandle(ref, () => ({
    scrollToKey(key, align = "start") {
      aimAt(key, align);
      flushSync(draw);
    },
    scrollToEnd() {
      if (items.length === 0) return;
      aim.current = "end";
      rowsInView.jumpTo(rowsInView.rowOf(items.length - 1));
      flushSync(draw);
    },
    glideToStart() {
      const view = scroller.current!;
      axis.scrollTo(view, Math.min(axis.position(view), axis.viewLength(view)));
      afterFrame(() => view.scrollTo({ top: 0, left: 0, behavior: wantsNoMotion() ? "instant" : "smooth" }));
    },
  }));

  useLayoutEffect(settle);

  const settleAgain = useEffectEvent(settle);
  useLayoutEffect(() => {
    const isKnown = ({ target, contentRect }: ResizeObserverEntry) =>
      target === rows.current && axis.lengthOf(contentRect) === sizes.current.rows;
    const observer = new ResizeObserver((changes) => {
      if (!changes.every(isKnown)) settleAgain();
    });
    for (const element of [scroller.current!, ...scroller.current!.children]) observer.observe(element);
    return () => observer.disconnect();
  }, [axis]);

  const first = rowsInView.start * columns;
  const mounted = new Set<string>();
  /** An item that a list has twice needs two keys while both are mounted, or one of them would never leave the page. */
  function mountedKeyOf(item: T, index: number): string {
    const key = keyOf(item);
    if (mounted.has(key)) return `${key} ${index}`;
    mounted.add(key);
    return key;
  }
  return (
    <div
      ref={scroller}
      className={`${styles.scroller} ${styles[arrangement]} ${className}`}
      style={{ "--columns": columns, "--gap": `${gap}px` } as CSSProperties}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
      tabIndex={0}
      onScroll={onScroll}
    >
      <div>{header}</div>
      <div ref={rows} role="list" aria-label={ariaLabel} className={styles.items}>
        {items.slice(first, rowsInView.end * columns).map((item, offset) => (
          <ListItem
            key={mountedKeyOf(item, first + offset)}
            item={item}
            index={first + offset}
            count={items.length}
            draw={children}
          />
        ))}
      </div>
      <div>{footer}</div>
    </div>
  );
}
