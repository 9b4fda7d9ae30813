import { createContext, use } from "react";
import type { StickyBottom } from "./StickyBottom";

export const CurrentStickyBottom = createContext<StickyBottom | undefined>(undefined);

/** What moves the message list that the component belongs to. */
export function useStickyBottom(): StickyBottom {
  const stickyBottom = use(CurrentStickyBottom);
  if (!stickyBottom) throw new Error("This component stands beside no message list.");
  return stickyBottom;
}
