import { type RefObject, useEffect, useEffectEvent } from "react";
import { onNextFrame } from "../../platform/frames";
import { wantsNoMotion } from "../controls/wantsNoMotion";
import { type FingerMove, recentVelocity } from "../touch/recentVelocity";
import { type Point, springProgress, ZoomGesture, type ZoomView } from "./ZoomGesture";

/** A finger that moved less, in px, has tapped. */
const slop = 10;
/** In milliseconds. */
const doubleTapTime = 300;
const longestReturn = 300;

export const middleOf = (points: readonly Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

export const spreadOf = ([first, second]: readonly Point[]) =>
  first && second ? Math.hypot(first.x - second.x, first.y - second.y) : 1;

interface ZoomOptions {
  /** In a `Pager` a finger that moves sideways turns the page, unless the content is zoomed. */
  inPager?: boolean;
  /** What the backdrop belongs to, when it isn't the box. */
  shade?: RefObject<HTMLElement | null>;
  /** How much the content can stay enlarged after a pinch. */
  most?: number;
}

/**
 * Lets fingers zoom and move the content of a box, and drag it or tap it away. How much of the backdrop is left
 * meanwhile stands in the box's `--backdrop`, how long it takes to come back in `--backdropTime`.
 */
export function useZoom(
  box: RefObject<HTMLElement | null>,
  content: RefObject<HTMLElement | null>,
  close: () => void,
  { inPager = false, shade = box, most }: ZoomOptions = {},
): void {
  const onClose = useEffectEvent(close);

  useEffect(() => {
    const stage = box.current!;
    const gesture = new ZoomGesture(most);
    const fingers = new Map<number, Point>();
    /** The way of the point between the fingers. Empty while they rest where they came down. */
    let moves: FingerMove[] = [];
    let startSpread = 1;
    let tap: Point | undefined;
    let firstTap: ReturnType<typeof setTimeout> | undefined;
    let stopSettling = () => {};

    function draw() {
      const { scale, offset } = gesture.view;
      content.current!.style.transform = `translate(${offset.x}px, ${offset.y}px) scale(${scale})`;
      shade.current?.style.setProperty("--backdrop", String(gesture.backdrop));
    }

    function leaveToBrowser(scale: number) {
      stage.style.touchAction = inPager && scale === 1 ? "pan-x" : "none";
    }

    function settle(target: ZoomView) {
      leaveToBrowser(target.scale);
      const from = gesture.view;
      const began = performance.now();
      const step = () => {
        const progress = wantsNoMotion() ? 1 : springProgress(performance.now() - began);
        const between = (start: number, end: number) => start + (end - start) * progress;
        const onItsWay = {
          scale: between(from.scale, target.scale),
          offset: { x: between(from.offset.x, target.offset.x), y: between(from.offset.y, target.offset.y) },
        };
        const rests = progress > 0.999;
        gesture.show(rests ? target : onItsWay);
        draw();
        if (!rests) stopSettling = onNextFrame(step);
      };
      step();
    }

    function begin(focal: Point) {
      stopSettling();
      shade.current?.style.setProperty("--backdropTime", "0ms");
      gesture.viewport = { width: stage.clientWidth, height: stage.clientHeight };
      startSpread = spreadOf([...fingers.values()]);
      gesture.start(focal);
    }

    function end(time: number) {
      if (moves.length === 0) return;
      const velocity = recentVelocity(moves, time);
      moves = [];
      const returnTime = Math.min(Math.floor(800 * (1 - gesture.backdrop)), longestReturn);
      shade.current?.style.setProperty("--backdropTime", `${returnTime}ms`);
      const target = gesture.end(velocity, innerHeight);
      if (target === "closed") onClose();
      else settle(target);
    }

    function onDown({ target, pointerId, clientX: x, clientY: y, timeStamp }: PointerEvent) {
      if ((target as Element).closest("button")) return;
      end(timeStamp); // another finger begins another gesture
      stage.setPointerCapture(pointerId);
      fingers.set(pointerId, { x, y });
      tap = fingers.size === 1 ? { x, y } : undefined;
    }

    function onMove({ pointerId, clientX, clientY, timeStamp: time }: PointerEvent) {
      if (!fingers.has(pointerId)) return;
      fingers.set(pointerId, { x: clientX, y: clientY });
      const points = [...fingers.values()];
      const focal = middleOf(points);
      if (tap && Math.hypot(focal.x - tap.x, focal.y - tap.y) < slop) return;
      tap = undefined;
      const before = moves.at(-1);
      moves.push({ ...focal, time });
      if (!before) return begin(focal);
      const delta = { x: focal.x - before.x, y: focal.y - before.y };
      gesture.move(points.length, focal, spreadOf(points) / startSpread, delta);
      draw();
    }

    function onUp({ type, pointerId, timeStamp }: PointerEvent) {
      if (!fingers.delete(pointerId)) return;
      end(timeStamp);
      if (tap && type === "pointerup") onTap();
      tap = undefined;
    }

    function onTap() {
      if (firstTap === undefined) {
        firstTap = setTimeout(() => onClose(), doubleTapTime);
        return;
      }
      clearTimeout(firstTap);
      firstTap = undefined;
      settle(gesture.doubleTap());
    }

    leaveToBrowser(1);
    const listeners = { pointerdown: onDown, pointermove: onMove, pointerup: onUp, pointercancel: onUp };
    const types = Object.keys(listeners) as (keyof typeof listeners)[];
    for (const type of types) stage.addEventListener(type, listeners[type]);
    return () => {
      clearTimeout(firstTap);
      stopSettling();
      for (const type of types) stage.removeEventListener(type, listeners[type]);
    };
  }, [box, content, inPager, shade, most]);
}
