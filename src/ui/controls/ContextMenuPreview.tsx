/*
 * Lets a finger drag a preview and its menu as one piece. Pointer moves set `distance`, from which
 * `liftedBy` derives the offset, the scale and whether the menu can be used. On release,
 * `releaseLifted` weighs that scale and the recent speed: the piece either closes or goes back to
 * distance 0.
 */
import { type PointerEvent, type ReactNode, useRef, useState } from "react";
import styles from "./ContextMenuPreview.module.css";
import { liftedBy, releaseLifted } from "./liftedDrag";
import { type FingerMove, recentVelocity } from "./recentVelocity";

interface ContextMenuPreviewProps {
  /** The piece that was lifted out of the page. */
  preview: ReactNode;
  menu: ReactNode;
  onClose: () => void;
}

/** A lifted piece above its menu. A finger that drags it down closes both. */
export function ContextMenuPreview({ preview, menu, onClose }: ContextMenuPreviewProps) {
  const [distance, setDistance] = useState(0);
  const [movement, setMovement] = useState<"held" | "return" | "swing">("held");
  // The moves of the current drag, oldest first. Empty means no drag, so a pointer that merely
  // passes over is ignored.
  const drag = useRef<FingerMove[]>([]);
  const { offset, scale, showsMenu } = liftedBy(distance, innerHeight);

  function onPointerDown({ target, currentTarget, pointerId, clientX: x, clientY: y, timeStamp: time }: PointerEvent) {
    // Buttons keep their own taps, which capturing the pointer here would redirect to this
    // element.
    if ((target as Element).closest("button")) return;
    currentTarget.setPointerCapture(pointerId);
    drag.current = [{ x, y, time }];
  }
  function onPointerMove({ clientX: x, clientY: y, timeStamp: time }: PointerEvent) {
    const start = drag.current[0];
    if (!start) return;
    drag.current.push({ x, y, time });
    setMovement("held");
    // Measured from the first point: pressed at 300 and now at 420 gives 120.
    setDistance(y - start.y);
  }
  function onPointerUp({ timeStamp }: PointerEvent) {
    const speed = recentVelocity(drag.current, timeStamp).y;
    drag.current = [];
    if (distance === 0) return;
    const outcome = releaseLifted(scale, speed);
    // The distance stays as it is, so the piece doesn't jump back while closing.
    if (outcome === "close") return onClose();
    setMovement(outcome);
    setDistance(0);
  }
  return (
    <div
      className={styles.lifted}
      style={{ transform: `translateY(${offset}px)` }}
      data-movement={movement}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerUp}
      onPointerCancel={onPointerUp}
    >
      <div className={styles.preview} style={{ transform: `scale(${scale})` }}>
        {preview}
      </div>
      <div className={styles.menu} inert={!showsMenu}>
        {menu}
      </div>
    </div>
  );
}
