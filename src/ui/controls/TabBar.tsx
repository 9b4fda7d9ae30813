/*
 * Renders a row of tabs whose selection is held by the caller. Taps and arrow keys report an index
 * through `onSelect`, and when `selected` changes, the layout effect scrolls that tab towards the
 * middle before the browser paints. Only the selected tab is in the Tab key's order; the arrows
 * reach the others.
 */
import { type CSSProperties, type KeyboardEvent, useLayoutEffect, useRef } from "react";
import { Tappable } from "../touch/Tappable";
import { arrowStep } from "./arrowStep";
import styles from "./TabBar.module.css";

interface TabBarProps {
  labels: readonly string[];
  selected: number;
  onSelect: (index: number) => void;
}

/** The tabs are as wide as one another. Where the words don't fit, the bar scrolls. */
export function TabBar({ labels, selected, onSelect }: TabBarProps) {
  const bar = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const view = bar.current!;
    const tab = view.querySelectorAll("button")[selected];
    if (!tab) return;
    const { offsetLeft } = tab.parentElement!; // below 0 where the tabs run to the left and out of the bar
    // The tab's middle minus half the view: a tab at 200, 100 wide, in a view of 300 gives 100.
    // The browser limits values beyond either end.
    view.scrollLeft = offsetLeft + tab.offsetLeft + tab.offsetWidth / 2 - view.clientWidth / 2;
  }, [selected]);

  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const step = arrowStep(event);
    if (!step) return;
    // Adding the length keeps the remainder from going negative: with 3 tabs, a step of -1 from 0
    // leads to 2.
    const next = (selected + step + labels.length) % labels.length;
    event.currentTarget.querySelectorAll("button")[next]?.focus();
    onSelect(next);
  }
  return (
    <div ref={bar} role="tablist" className={styles.bar} onKeyDown={onKeyDown}>
      <div
        role="none"
        className={styles.tabs}
        style={{ "--count": labels.length, "--selected": selected } as CSSProperties}
      >
        {labels.map((label, index) => (
          <Tappable
            key={label}
            role="tab"
            aria-selected={index === selected}
            tabIndex={index === selected ? 0 : -1}
            className={styles.tab}
            onTap={() => onSelect(index)}
          >
            {label}
          </Tappable>
        ))}
      </div>
    </div>
  );
}
