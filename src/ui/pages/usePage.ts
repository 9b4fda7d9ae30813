import { createContext, use, useEffect, useEffectEvent } from "react";
import type { PageHandle } from "./StackEntry";

export const CurrentPage = createContext<PageHandle | undefined>(undefined);

/** The page or sheet that the component stands in. */
export function usePage(): PageHandle {
  const page = use(CurrentPage);
  if (!page) throw new Error("This component stands in no page.");
  return page;
}

/** Asks the component before "back" closes its page or sheet: true means that it stays. */
export function useBackHandler(handler: () => boolean): void {
  const page = usePage();
  const onBack = useEffectEvent(handler);
  useEffect(() => page.onBack(() => onBack()), [page]);
}
