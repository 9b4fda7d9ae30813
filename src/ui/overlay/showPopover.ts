import type { ReactNode } from "react";
import type { OverlayOptions } from "./OverlayEntry";
import { showOverlay } from "./showOverlay";

/**
 * Shows a small panel beside an element: below its middle, or where `placing` says. A tap anywhere else closes it. The
 * panel draws its own surface.
 */
export function showPopover<Result>(
  anchor: Element,
  content: ReactNode,
  options: Pick<OverlayOptions, "tag" | "placing" | "onDismiss" | "label"> = {},
): Promise<Result | undefined> {
  return showOverlay<Result>(content, { anchor, mask: "transparent", duration: 100, ...options });
}
