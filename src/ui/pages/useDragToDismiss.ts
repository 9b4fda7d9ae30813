import { type RefObject, useEffect, useEffectEvent } from "react";
import { contentTakes, followDrag } from "../touch/followDrag";

/** The sheet closes once it has lost this share of its height, or when it is let go faster than this (px/s). */
const lostHeight = 0.2;
const flingSpeed = 500;

/** Lets a finger drag a sheet down and away by anything in it. What scrolls must have reached its top first. */
export function useDragToDismiss(sheet: RefObject<HTMLElement | null>, dismiss: () => void): void {
  const onDismiss = useEffectEvent(dismiss);

  useEffect(() => {
    const element = sheet.current!;
    let held = false;

    const release = (closes: boolean) => {
      if (!held) return;
      held = false;
      // The style sheet moves it on from here, to its place or out of the screen.
      element.style.removeProperty("transition");
      element.style.removeProperty("transform");
      if (closes) onDismiss();
    };
    return followDrag(element, {
      axis: "y",
      takesScrolling: true,
      takes(way, { target }) {
        held = way > 0 && !contentTakes(target, element, "y", way);
        return held;
      },
      onMove(distance) {
        if (!held) return;
        element.style.transition = "none";
        element.style.transform = `translateY(${Math.max(0, distance)}px)`;
        if (distance > element.offsetHeight * lostHeight) release(true);
      },
      onEnd: (_distance, speed) => release(speed > flingSpeed),
    });
  }, [sheet]);
}
