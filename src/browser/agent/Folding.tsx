import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { wantsNoMotion } from "../../ui/controls/wantsNoMotion";

const duration = 500;

interface FoldingProps {
  isOpen: boolean;
  /** Draws the content, as long as something of it can be seen. */
  children: () => ReactNode;
}

/** Grows from its upper edge when it's opened, and shrinks back to it before it goes. */
export function Folding({ isOpen, children }: FoldingProps) {
  const box = useRef<HTMLDivElement>(null);
  const wasOpen = useRef(isOpen);
  const [isThere, setThere] = useState(isOpen);
  if (isOpen && !isThere) setThere(true);

  useLayoutEffect(() => {
    if (isOpen === wasOpen.current) return;
    wasOpen.current = isOpen;
    const element = box.current!;
    const [running] = element.getAnimations();
    if (running) {
      running.reverse(); // from where it is now
      return;
    }
    const timing = { duration: wantsNoMotion() ? 0 : duration, easing: "ease-in-out", fill: "both" } as const;
    const movement = element.animate({ height: ["0px", `${element.offsetHeight}px`] }, timing);
    if (!isOpen) movement.reverse();
    movement.onfinish = () => {
      if (wasOpen.current)
        movement.cancel(); // its height is free again
      else setThere(false);
    };
  }, [isOpen]);
  return (
    isThere && (
      <div ref={box} inert={!isOpen} style={{ overflow: "clip" }}>
        {children()}
      </div>
    )
  );
}
