import { Children, type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { lifeCycle } from "../../platform/lifeCycle";
import { lineDirection } from "../lineDirection";
import { contentTakes, followDrag } from "../touch/followDrag";
import { arrowStep } from "./arrowStep";
import styles from "./Carousel.module.css";
import { wantsNoMotion } from "./wantsNoMotion";

interface CarouselProps {
  /** What it shows, for a screen reader. */
  ariaLabel: string;
  /** Turns by itself after this many milliseconds, as long as someone can see it and nobody touches it. */
  interval?: number;
  /** The share of the width that one page takes. Below 1 its neighbours peek in. */
  extent?: number;
  /** One for each page, over its lower edge. */
  dots?: boolean;
  /** One page each. The tallest one gives the height. */
  children: ReactNode;
}

/** With fewer of them one would be missing at the edge while another page comes in. */
const fewestDrawn = 5;
/** A finger that is faster, in px per second, turns the page however far it went. */
const flingSpeed = 300;
/** How long a wheel or trackpad pauses before another gesture begins, in ms. */
const wheelPause = 150;

/** Pages side by side that begin anew after the last one. Fingers, wheel and arrow keys turn them, and perhaps time. */
export function Carousel({ ariaLabel, interval, extent = 1, dots = true, children }: CarouselProps) {
  const pages = Children.toArray(children);
  const box = useRef<HTMLElement>(null);
  const track = useRef<HTMLDivElement>(null);
  /** Counts on past the last page. */
  const [position, setPosition] = useState(0);
  const [touched, setTouched] = useState(false);
  const [plays, setPlays] = useState(false);
  const turns = pages.length > 1;
  const current = ((position % pages.length) + pages.length) % pages.length;

  const turn = useEffectEvent((by: number, alone = false) => {
    setPlays(alone);
    setPosition(position + by);
  });

  useEffect(() => {
    if (!turns || !interval || touched) return;
    const timer = setInterval(() => isWatched(box.current!) && !wantsNoMotion() && turn(1, true), interval);
    return () => clearInterval(timer);
  }, [turns, interval, touched]);

  useEffect(() => {
    const element = box.current!;
    const { style } = track.current!;
    if (!turns) return;
    const place = () => new DOMMatrix(getComputedStyle(track.current!).transform).m41;
    /** How far the track still had to go when the finger took it. */
    let behind = 0;
    return followDrag(element, {
      axis: "x",
      takes(way, { target }) {
        if (contentTakes(target, element, "x", way)) return false;
        const now = place();
        style.transition = "none";
        behind = now - place();
        return true;
      },
      onMove(distance) {
        style.translate = `${behind + distance}px`;
      },
      onEnd(distance, speed) {
        style.removeProperty("transition");
        style.removeProperty("translate");
        const moved = behind + distance;
        const far = Math.abs(moved) > element.clientWidth / 2;
        const way = Math.abs(speed) > flingSpeed ? Math.sign(speed) : far ? Math.sign(moved) : 0;
        if (way) turn(-way * lineDirection(element));
      },
    });
  }, [turns]);

  useEffect(() => {
    const element = box.current!;
    if (!turns) return;
    let last = Number.NEGATIVE_INFINITY;
    const onWheel = (event: WheelEvent) => {
      const { deltaX, deltaY, timeStamp } = event;
      const isAside = Math.abs(deltaX) > Math.abs(deltaY);
      if (isAside) event.preventDefault(); // the browser would take it for "back"
      if (timeStamp - last > wheelPause) turn(Math.sign(isAside ? deltaX * lineDirection(element) : deltaY));
      last = timeStamp;
    };
    element.addEventListener("wheel", onWheel, { passive: false });
    return () => element.removeEventListener("wheel", onWheel);
  }, [turns]);

  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const step = arrowStep(event);
    if (step) turn(step);
  }

  const drawn = turns
    ? Array(Math.ceil(fewestDrawn / pages.length))
        .fill(pages)
        .flat()
    : pages;
  return (
    <section
      ref={box}
      className={styles.carousel}
      aria-label={ariaLabel}
      tabIndex={turns ? 0 : undefined}
      onKeyDown={turns ? onKeyDown : undefined}
      onTouchStart={() => setTouched(true)}
      onTouchEnd={() => setTouched(false)}
      onTouchCancel={() => setTouched(false)}
    >
      <div
        ref={track}
        className={styles.track}
        style={{ transform: along(-position * extent) }}
        data-plays={plays || undefined}
      >
        {drawn.map((page, index) => {
          const place = index + drawn.length * Math.round((position - index) / drawn.length);
          return (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: the same pages stand there more than once
              key={index}
              className={styles.page}
              style={{ transform: along(place), inlineSize: `${extent * 100}%` }}
              inert={place !== position}
            >
              {page}
            </div>
          );
        })}
      </div>
      {dots && turns && (
        <div className={styles.dots} aria-hidden="true">
          {pages.map((page, index) => (
            <i key={(page as { key: string }).key} className={index === current ? styles.current : ""} />
          ))}
        </div>
      )}
    </section>
  );
}

/** Moves an element along the line, by this many times its own width. */
function along(widths: number): string {
  return `translateX(calc(var(--aside) * ${widths * 100}%))`;
}

/** Whether the element is on the screen, with nothing modal above it and no keyboard focus in it. */
function isWatched(element: HTMLElement): boolean {
  const { top, bottom, left, right } = element.getBoundingClientRect();
  return (
    lifeCycle.state.value === "resumed" &&
    top < innerHeight &&
    bottom > 0 &&
    left < innerWidth &&
    right > 0 &&
    !element.closest('[inert], [aria-hidden="true"]') &&
    !element.matches(":focus-visible, :has(:focus-visible)")
  );
}
