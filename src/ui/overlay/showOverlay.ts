import type { ReactNode } from "react";
import { backOrder, pages } from "../pages/pages";
import type { OverlayOptions } from "./OverlayEntry";
import { OverlayStack } from "./OverlayStack";

export const overlays = new OverlayStack((layers) => backOrder.setOverlays(layers));

pages.observe(() => overlays.leavePage((page) => pages.holds(page)));

/**
 * Shows anything above all pages, at the lower edge unless the options say otherwise. The answer is what it is closed
 * with: by `useOverlay().close(result)` in the content, or by `dismissOverlay` from anywhere.
 */
export function showOverlay<Result>(content: ReactNode, options: OverlayOptions = {}): Promise<Result | undefined> {
  return overlays.show(content, { page: pages.current, ...options }) as Promise<Result | undefined>;
}

/** Closes what is shown under the tag, or the topmost overlay without one. Does nothing when there is none. */
export function dismissOverlay(tag?: string, result?: unknown): void {
  overlays.dismiss(tag, result);
}
