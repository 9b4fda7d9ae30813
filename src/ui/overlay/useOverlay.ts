/*
 * Gives content its overlay's entry through a React context, so that it can close itself; without
 * a provider above it throws.
 */
import { createContext, use } from "react";
import type { OverlayEntry } from "./OverlayEntry";

export const CurrentOverlay = createContext<OverlayEntry | undefined>(undefined);

/** The overlay that the component stands in. */
export function useOverlay(): Pick<OverlayEntry, "close" | "options"> {
  const overlay = use(CurrentOverlay);
  if (!overlay) throw new Error("This component stands in no overlay.");
  return overlay;
}
