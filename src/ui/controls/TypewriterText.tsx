import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { onNextFrame } from "../../platform/frames";
import { hapticImpact } from "../../platform/haptics";
import { revealedLength } from "./revealedLength";

interface TypewriterTextProps {
  text: string;
  /** New text comes in character by character. What is there at first shows at once. */
  typing: boolean;
  /** The text is complete. */
  finished?: boolean;
  /** The phone ticks while text comes in. */
  haptics?: boolean;
  /** Draws the part that is to be seen, and a sign that there is more to come. */
  children: (shown: string, moreToCome: boolean) => ReactNode;
}

const tickInterval = 150;

export function TypewriterText({ text, typing, finished = false, haptics = false, children }: TypewriterTextProps) {
  const comesIn = typing && !finished;
  const [length, setLength] = useState(text.length);
  const shownLength = useRef(text.length);
  const lastTick = useRef(0);

  const show = useEffectEvent((next: number) => {
    const added = text.slice(shownLength.current, next);
    shownLength.current = next;
    setLength(next);
    if (!haptics || !added || performance.now() - lastTick.current <= tickInterval) return;
    lastTick.current = performance.now();
    hapticImpact(added.includes("\n") ? "medium" : "light");
  });

  useEffect(() => {
    const from = shownLength.current;
    if (!comesIn || from >= text.length) {
      shownLength.current = text.length;
      setLength(text.length);
      return;
    }
    const began = performance.now();
    let cancel = () => {};
    const step = () => {
      const next = revealedLength(text, from, performance.now() - began);
      show(next);
      if (next < text.length) cancel = onNextFrame(step);
    };
    cancel = onNextFrame(step);
    return () => cancel();
  }, [text, comesIn]);

  const wasComingIn = useRef(comesIn);
  useEffect(() => {
    if (wasComingIn.current && !comesIn && haptics) hapticImpact("medium", 2);
    wasComingIn.current = comesIn;
  }, [comesIn, haptics]);

  return children(comesIn ? text.slice(0, length) : text, comesIn);
}
