import { Children, type ReactNode, type UIEvent, useState } from "react";
import styles from "./Carousel.module.css";

interface CarouselProps {
  /** What it shows, for a screen reader. */
  ariaLabel: string;
  /** One page each. */
  children: ReactNode;
}

/** Pages side by side that the finger turns, with a dot for each. */
export function Carousel({ ariaLabel, children }: CarouselProps) {
  const pages = Children.toArray(children);
  const [current, setCurrent] = useState(0);

  function onScroll({ currentTarget }: UIEvent<HTMLElement>) {
    setCurrent(Math.round(Math.abs(currentTarget.scrollLeft) / currentTarget.clientWidth));
  }
  return (
    <section className={styles.carousel} aria-label={ariaLabel}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys turn the pages */}
      <div className={styles.pages} tabIndex={0} onScroll={onScroll}>
        {pages}
      </div>
      {pages.length > 1 && (
        <div className={styles.dots} aria-hidden="true">
          {pages.map((page, index) => (
            <i key={(page as { key: string }).key} className={index === current ? styles.current : ""} />
          ))}
        </div>
      )}
    </section>
  );
}
