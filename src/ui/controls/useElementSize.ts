/*
 * Measures an element once before the first paint and again whenever a ResizeObserver reports a
 * change. The effect runs only on mount, so the ref must be attached by then and stay on that
 * element.
 */
import { type RefObject, useLayoutEffect, useRef, useState } from "react";

export interface ElementSize {
  readonly width: number;
  readonly height: number;
}

/** The size that an element has been given, border included. Zero before its first layout. */
export function useElementSize<E extends HTMLElement>(): [RefObject<E | null>, ElementSize] {
  const element = useRef<E>(null);
  const [size, setSize] = useState<ElementSize>({ width: 0, height: 0 });

  useLayoutEffect(() => {
    const measured = element.current!;
    const measure = () => {
      const { offsetWidth: width, offsetHeight: height } = measured;
      // Returning the same object lets React skip a render.
      setSize((before) => (before.width === width && before.height === height ? before : { width, height }));
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(measured);
    return () => observer.disconnect();
  }, []);
  return [element, size];
}
