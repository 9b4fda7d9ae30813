import { useRef, useSyncExternalStore } from "react";
import { deepEquals } from "./deepEquals";
import type { Notifier } from "./Notifier";

/**
 * Reads a part of a notifier's state. The component draws again only when the selected part changed by content,
 * so that one streamed word redraws one message row and never the list.
 */
export function useNotifier<N extends Notifier, T>(notifier: N, select: (notifier: N) => T): T {
  const last = useRef<{ value: T } | undefined>(undefined);
  return useSyncExternalStore(notifier.subscribe, () => {
    const value = select(notifier);
    if (!last.current || !deepEquals(last.current.value, value)) last.current = { value };
    return last.current.value;
  });
}
