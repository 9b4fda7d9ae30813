import { type ReactNode, useRef } from "react";
import { useLongPress } from "../touch/useLongPress";
import { ContextMenuPreview } from "./ContextMenuPreview";
import { Menu, type MenuItem } from "./Menu";
import { showOverlay } from "./showOverlay";

interface LongPressMenuFrameProps {
  items: readonly MenuItem[];
  enabled?: boolean;
  children: ReactNode;
}

/** A long press lifts what it holds out of the page and shows a menu below it. */
export function LongPressMenuFrame({ items, enabled = items.length > 0, children }: LongPressMenuFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const longPress = useLongPress(() => {
    const piece = frame.current!;
    const preview = <ContextMenuPreview piece={piece} menu={<Menu items={items} />} />;
    showOverlay(preview, { anchor: piece, place: "top", motion: "none", blur: 5 });
  });
  return (
    <div ref={frame} {...(enabled ? longPress : {})}>
      {children}
    </div>
  );
}
