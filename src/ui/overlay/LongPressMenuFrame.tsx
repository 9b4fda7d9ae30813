import { type ReactNode, useLayoutEffect, useRef } from "react";
import { ContextMenuPreview } from "../controls/ContextMenuPreview";
import { useLongPress } from "../touch/useLongPress";
import styles from "./LongPressMenuFrame.module.css";
import { Menu, type MenuItem } from "./Menu";
import type { Placing } from "./placePanel";
import { showOverlay } from "./showOverlay";
import { useOverlay } from "./useOverlay";

/** With the room around the piece, so that it hardly moves. */
const overThePiece: Placing = { panel: [-1, -1], anchor: [-1, -1], shift: [-32, -16] };
/** A longer piece is cut off rather than made smaller than this. */
const smallestPreview = 0.5;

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
    showOverlay(<LiftedPiece piece={piece} items={items} />, { anchor: piece, placing: overThePiece, blur: 5 });
  });
  return (
    <div ref={frame} {...(enabled ? longPress : {})}>
      {children}
    </div>
  );
}

function LiftedPiece({ piece, items }: { piece: HTMLElement; items: readonly MenuItem[] }) {
  const overlay = useOverlay();
  return (
    <div className={styles.lifted}>
      <ContextMenuPreview
        preview={<PieceCopy piece={piece} />}
        menu={<Menu items={items} />}
        onClose={() => overlay.close()}
      />
    </div>
  );
}

/** The elements of the piece once more, which costs less than to draw it anew. The piece itself hides meanwhile. */
function PieceCopy({ piece }: { piece: HTMLElement }) {
  const card = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const element = card.current!;
    const copy = piece.cloneNode(true) as HTMLElement;
    copy.style.inlineSize = `${piece.offsetWidth}px`;
    copy.inert = true;
    element.replaceChildren(copy);
    const padding = Number.parseFloat(getComputedStyle(element).paddingTop) * 2;
    const room = { width: element.clientWidth - padding, height: element.parentElement!.clientHeight - padding };
    const fitting = Math.min(1, room.width / piece.offsetWidth, room.height / piece.offsetHeight);
    copy.style.zoom = String(Math.max(smallestPreview, fitting));
    piece.style.visibility = "hidden";
    return () => {
      piece.style.visibility = "";
    };
  }, [piece]);
  return <div ref={card} className={styles.card} aria-hidden="true" />;
}
