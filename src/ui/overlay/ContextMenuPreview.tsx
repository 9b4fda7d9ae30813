import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { followDrag } from "../touch/followDrag";
import styles from "./ContextMenuPreview.module.css";
import { liftedBy, releaseLifted } from "./liftedDrag";
import { useOverlay } from "./useOverlay";

interface ContextMenuPreviewProps {
  /** What is lifted out of the page. */
  piece: HTMLElement;
  menu: ReactNode;
}

/** A piece of a page on a card, with its menu. A finger that drags the card down closes both. */
export function ContextMenuPreview({ piece, menu }: ContextMenuPreviewProps) {
  const overlay = useOverlay();
  const lifted = useRef<HTMLDivElement>(null);
  const card = useRef<HTMLDivElement>(null);
  const [distance, setDistance] = useState(0);
  const [movement, setMovement] = useState<"held" | "return" | "swing">("held");
  const { offset, scale, showsMenu } = liftedBy(distance, innerHeight);

  useLayoutEffect(() => {
    moveFrom(piece, copyInto(card.current!, piece));
    piece.style.opacity = "0"; // it keeps the focus
    return () => {
      piece.style.opacity = "";
    };
  }, [piece]);

  const release = useEffectEvent((speed: number) => {
    const outcome = releaseLifted(scale, speed);
    setMovement(outcome === "swing" ? "swing" : "return");
    setDistance(0);
    if (outcome === "close") overlay.close();
  });
  useEffect(
    () =>
      followDrag(lifted.current!, {
        axis: "y",
        takes: (_way, { target }) => card.current!.contains(target as Node),
        onMove(way) {
          setMovement("held");
          setDistance(way);
        },
        onEnd: (_way, speed) => release(speed),
      }),
    [],
  );
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key does the same
    // biome-ignore lint/a11y/noStaticElementInteractions: a screen reader has "back"
    <div
      ref={lifted}
      className={styles.lifted}
      style={{ transform: `translateY(${offset}px)` }}
      data-movement={movement}
      onClick={({ target, currentTarget }) => target === currentTarget && overlay.close()}
    >
      <div className={styles.preview} style={{ transform: `scale(${scale})` }}>
        <div ref={card} className={styles.card} aria-hidden="true" />
      </div>
      <div className={styles.menu} inert={!showsMenu}>
        {menu}
      </div>
    </div>
  );
}

/**
 * Puts the piece's elements on the card once more, which costs less than to draw them anew. Card and piece get as small
 * as they have to for all of it to be seen.
 */
function copyInto(card: HTMLElement, piece: HTMLElement): HTMLElement {
  const copy = piece.cloneNode(true) as HTMLElement;
  const { font, color, inlineSize } = getComputedStyle(piece);
  Object.assign(copy.style, { font, color, inlineSize });
  copy.inert = true;
  copy.classList.add(styles.copy!);
  card.append(copy);
  const padding = Number.parseFloat(getComputedStyle(card).paddingTop) * 2;
  const wide = Math.min(1, card.clientWidth / (piece.offsetWidth + padding));
  const size = Math.min(wide, card.clientHeight / (piece.offsetHeight + padding));
  card.style.setProperty("--shrunk", String(size));
  card.style.flexGrow = String(size / wide);
  copy.style.marginBlockEnd = `${(size - 1) * piece.offsetHeight}px`; // it keeps the room of its full size
  return copy;
}

/** Lets the card come from where the piece lies. The style sheet takes it back there. */
function moveFrom(piece: HTMLElement, copy: HTMLElement): void {
  const card = copy.parentElement!;
  const [from, to] = [piece.getBoundingClientRect(), copy.getBoundingClientRect()];
  card.style.setProperty("--away", `${from.x - to.x}px ${from.y - to.y}px`);
  card.style.setProperty("--size", String(from.width / to.width));
  card.dataset.away = "";
  card.getBoundingClientRect(); // from here on it moves
  delete card.dataset.away;
}
