import { useEffect, useState } from "react";
import { writingProgress } from "../../chat/artifacts/writingProgress";
import type { SummaryTaskState } from "./SummaryTaskState";

/** How far a summary seems to be, from 0 to 1, by the time in which most are done, in ms. */
export function useSummaryProgress(state: SummaryTaskState, usualTime: number): number {
  const [now, setNow] = useState(Date.now);
  const isRunning = state.kind === "generating";
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => setNow(Date.now()), 250);
    return () => clearInterval(timer);
  }, [isRunning]);
  return isRunning ? writingProgress(now - state.startedAtMs, usualTime) : 0;
}
