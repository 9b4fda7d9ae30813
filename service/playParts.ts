/*
 * Sends an answer's parts one by one, each at its due time, until they run out, the limit is
 * reached or the signal aborts.
 */
import { setTimeout as wait } from "node:timers/promises";
import type { Answer, Pause } from "./Answer";

interface Player<Item> {
  /** Stops the answer. */
  readonly signal: AbortSignal;
  /** No more lines than that. */
  readonly most?: number;
  send(line: string, part: Item | string): void;
}

/** Hands over the answer's lines at its pace. */
export async function playParts<Item extends object>(
  { parts, pace }: Answer<Item>,
  { signal, most, send }: Player<Item>,
): Promise<void> {
  let due = performance.now();
  let lines = 0;
  for (const part of parts) {
    if (lines === most) return;
    const interval = 1000 / (pace ?? 30 + Math.random() * 30);
    // Due times add up from the start, so a late line is caught up instead of delaying the rest.
    // At a pace of 50 a line takes 20 ms and a pause of 3 takes 60.
    due += isPause(part) ? part.pause * interval : interval;
    const early = due - performance.now();
    if (early > 0) await wait(early, undefined, { signal }).catch(() => {});
    // An abort ends the wait early and its error is swallowed, so this check is what stops the
    // sending.
    if (signal.aborted) return;
    if (isPause(part)) continue;
    send(typeof part === "string" ? part : JSON.stringify(part), part);
    lines += 1;
  }
}

function isPause(part: object | string): part is Pause {
  return typeof part === "object" && "pause" in part;
}
