import { useEffect, useRef, useState } from "react";
import { onNextFrame } from "../../../platform/frames";

/** How long the progress takes to a new value, and to the end, in ms. */
const usualTime = 1000;
const lastTime = 200;

/** Returns a progress that moves smoothly to each new value. */
export function useSmoothProgress(wanted: number): number {
  const [shown, setShown] = useState(0);
  const latest = useRef(0);
  useEffect(() => {
    const [from, begunAt] = [latest.current, performance.now()];
    const step = () => {
      const part = Math.min(1, (performance.now() - begunAt) / (wanted === 1 ? lastTime : usualTime));
      latest.current = from + (wanted - from) * (1 - (1 - part) ** 3);
      setShown(latest.current);
      if (part < 1) cancel = onNextFrame(step);
    };
    let cancel = onNextFrame(step);
    return () => cancel();
  }, [wanted]);
  return shown;
}
