import { Children, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { afterFrame, onNextFrame } from "../../platform/frames";
import { wantsNoMotion } from "../controls/wantsNoMotion";
import { lineDirection } from "../lineDirection";
import styles from "./Pager.module.css";

interface PagerProps {
  /** The page in front, from 0. Another number turns there. */
  page: number;
  /** The finger has turned to this page. */
  onTurn: (page: number) => void;
  /** Its name for a screen reader, where no `TabBar` stands above it. */
  label?: string;
  /** One page each, as large as the pager. What is longer scrolls by itself. A page is drawn once it is the next one. */
  children: ReactNode;
}

/**
 * Pages side by side that the finger turns. The browser does the moving, so what scrolls, zooms or drags in a page keeps
 * its fingers: content that follows them itself says so by its `touch-action`.
 */
export function Pager({ page, onTurn, label, children }: PagerProps) {
  const box = useRef<HTMLElement>(null);
  const placed = useRef(false);
  /** Where it is turning by itself. */
  const target = useRef<number>(undefined);
  const [position, setPosition] = useState(page);

  const goTo = useEffectEvent((smoothly: boolean) => {
    const element = box.current!;
    const left = page * element.clientWidth * lineDirection(element);
    const isThere = Math.abs(left - element.scrollLeft) < 1;
    if (isThere && target.current === undefined) return;
    target.current = smoothly && !isThere ? page : undefined;
    const turn = () => element.scrollTo({ left, behavior: target.current === undefined ? "instant" : "smooth" });
    turn();
    // The browser may have moved it by some px already, and tells of them a frame later.
    if (isThere) afterFrame(() => onNextFrame(() => target.current === undefined && turn()));
  });
  useLayoutEffect(() => {
    const isTurning = target.current !== undefined; // perhaps away from this page, which it has hardly left yet
    if (isTurning || page !== Math.round(positionOf(box.current!))) goTo(placed.current && !wantsNoMotion());
    placed.current = true;
  }, [page]);
  useEffect(() => {
    const element = box.current!;
    let width = element.clientWidth;
    const resized = new ResizeObserver(() => {
      if (element.clientWidth === width) return; // a finger may just be turning its pages
      width = element.clientWidth;
      goTo(false);
    });
    resized.observe(element);
    return () => resized.disconnect();
  }, []);

  function onScroll() {
    const now = positionOf(box.current!);
    setPosition(Math.round(now * 2) / 2); // halves: between two pages both are to be seen
    if (target.current === undefined && Math.round(now) !== page) onTurn(Math.round(now));
    if (target.current !== undefined && Math.abs(now - target.current) < 0.01) target.current = undefined;
  }
  function onTouchStart() {
    target.current = undefined;
  }
  return (
    <section
      ref={box}
      className={styles.pages}
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys turn the pages
      tabIndex={0}
      onScroll={onScroll}
      onTouchStart={onTouchStart}
    >
      {Children.toArray(children).map((content, index) => (
        <div key={(content as { key: string }).key} className={styles.page} inert={index !== page}>
          <PageOnDemand near={Math.abs(index - page) <= 1 || Math.abs(index - position) < 1}>{content}</PageOnDemand>
        </div>
      ))}
    </section>
  );
}

/** Which page stands in front, between two of them as a fraction. */
function positionOf({ scrollLeft, clientWidth }: HTMLElement): number {
  return clientWidth ? Math.abs(scrollLeft) / clientWidth : 0;
}

function PageOnDemand({ near, children }: { near: boolean; children: ReactNode }) {
  const [drawn, setDrawn] = useState(near);
  if (near && !drawn) setDrawn(true);
  return drawn && children;
}
