import { useRef, useSyncExternalStore } from "react";
import type { ValueStream } from "../platform/ValueStream";
import { deepEquals } from "./deepEquals";
import type { Source } from "./until";

/**
 * Reads a part of what lives outside of React, or the whole value of a stream. The component draws again only when the
 * selected part changed by content, so that one streamed word redraws one message row and never the list.
 */
export function useNotifier<T>(stream: ValueStream<T>): T;
export function useNotifier<S extends Source, T>(source: S, select: (source: S) => T): T;
export function useNotifier<T>(source: Source, select?: (source: Source) => T): T {
  const last = useRef<{ value: T } | undefined>(undefined);
  return useSyncExternalStore(source.subscribe, () => {
    if (!select) return (source as ValueStream<T>).value;
    const value = select(source);
    if (!last.current || !deepEquals(last.current.value, value)) last.current = { value };
    return last.current.value;
  });
}
