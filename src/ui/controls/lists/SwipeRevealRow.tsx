import { type FocusEvent, type MouseEvent, type ReactNode, useCallback, useEffect, useRef, useState } from "react";
import styles from "./SwipeRevealRow.module.css";

interface SwipeRevealRowProps {
  /** They stand behind the end of the row. A tap on one of them also closes the row. */
  actions: ReactNode;
  /** How much of the row's width they take, from 0 to 1. */
  extent?: number;
  children: ReactNode;
}

/** A row that a swipe moves aside to show its actions. The browser itself does the moving. */
export function SwipeRevealRow({ actions, extent = 0.5, children }: SwipeRevealRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const [open, setOpen] = useState(false);
  /** The movement that a swipe has left running can win over the one that closes the row, which then begins anew. */
  const isClosing = useRef(false);
  const close = useCallback(() => {
    isClosing.current = row.current?.scrollLeft !== 0;
    row.current?.scrollTo({ left: 0 });
  }, []);

  useEffect(() => {
    if (!open) return;
    const onTouchElsewhere = ({ target }: Event) => {
      if (!row.current?.contains(target as Node)) close();
    };
    document.addEventListener("pointerdown", onTouchElsewhere, true);
    return () => document.removeEventListener("pointerdown", onTouchElsewhere, true);
  }, [open, close]);

  function onTapContent(event: MouseEvent) {
    if (!open) return;
    event.stopPropagation(); // this tap only closes the row
    close();
  }

  // Whoever uses keys needs to see the action that has the focus, also after the dialog that it has opened.
  function onFocusAction({ target }: FocusEvent) {
    if (target.matches(":focus-visible")) target.scrollIntoView({ block: "nearest", inline: "nearest" });
  }
  function onLeaveActions({ currentTarget, relatedTarget }: FocusEvent) {
    if (!currentTarget.contains(relatedTarget)) close();
  }
  function onTapAction({ currentTarget }: MouseEvent) {
    if (!currentTarget.querySelector(":focus-visible")) close();
  }
  return (
    <div
      ref={row}
      className={styles.row}
      onPointerDown={() => {
        isClosing.current = false;
      }}
      onScroll={() => setOpen(row.current?.scrollLeft !== 0)}
      onScrollEnd={() => isClosing.current && close()}
    >
      <div className={styles.content} onClickCapture={onTapContent}>
        {children}
      </div>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the actions in it are buttons, which have their keys */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it hears their clicks */}
      <div
        className={styles.actions}
        style={{ inlineSize: `${extent * 100}%` }}
        onClick={onTapAction}
        onFocus={onFocusAction}
        onBlur={onLeaveActions}
      >
        {actions}
      </div>
    </div>
  );
}
