/*
 * Lets a long press, or Enter, open a menu for the piece of a page that it wraps. Both ways end in
 * the same `open`, which hands the wrapper's own element to the overlay, for the preview and as
 * the anchor. While not enabled, the wrapper is a bare div without handlers, role or tab stop.
 */
import { type KeyboardEvent, type ReactNode, useRef } from "react";
import { useLongPress } from "../touch/useLongPress";
import { ContextMenuPreview } from "./ContextMenuPreview";
import { Menu, type MenuItem } from "./Menu";
import { showOverlay } from "./showOverlay";

interface LongPressMenuFrameProps {
  items: readonly MenuItem[];
  enabled?: boolean;
  children: ReactNode;
}

/** A long press lifts what it holds out of the page and shows a menu below it. On a keyboard, Enter does. */
export function LongPressMenuFrame({ items, enabled = items.length > 0, children }: LongPressMenuFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const open = () => {
    const piece = frame.current!;
    const preview = <ContextMenuPreview piece={piece} menu={<Menu items={items} />} />;
    // The place decides where this stands; the anchor makes it go when its page is left.
    showOverlay(preview, { anchor: piece, place: "top", motion: "none", blur: 5 });
  };
  const longPress = useLongPress(open);
  const opener = {
    ...longPress,
    role: "group",
    tabIndex: 0,
    "aria-haspopup": "menu" as const,
    onKeyDown({ key, target, currentTarget }: KeyboardEvent) {
      // Enter on a control inside the frame bubbles up to here as well and must not open the menu.
      if (key === "Enter" && target === currentTarget) open();
    },
  };
  return (
    <div ref={frame} {...(enabled && opener)}>
      {children}
    </div>
  );
}
