import { setTimeout as wait } from "node:timers/promises";
import type { Answer, StreamItem } from "./Answer";
import { breakConnection } from "./breakConnection";
import type { Call } from "./Call";

interface StreamOptions {
  /** Chat replies come as events, each line behind "data:"; other streams are bare lines. */
  readonly events: boolean;
  /** Hears of each item that went out. */
  readonly onSent?: (item: StreamItem) => void;
}

/** Sends the answer at its pace, and stops as soon as the client is gone. */
export async function streamAnswer(call: Call, answer: Answer, { events, onSent }: StreamOptions): Promise<void> {
  const { response, clientGone } = call;
  response.writeHead(200, {
    "content-type": events ? "text/event-stream; charset=utf-8" : "text/plain; charset=utf-8",
    "cache-control": "no-store",
  });
  response.flushHeaders();
  let due = performance.now();
  let lines = 0;
  for (const part of answer.parts) {
    if (lines === call.cutAfter) break;
    const interval = 1000 / (answer.pace ?? 30 + Math.random() * 30);
    due += typeof part === "object" && "pause" in part ? part.pause * interval : interval;
    const early = due - performance.now();
    if (early > 0) await wait(early, undefined, { signal: clientGone }).catch(() => {});
    if (clientGone.aborted) return;
    if (typeof part === "object" && "pause" in part) continue;
    const line = typeof part === "string" ? part : JSON.stringify(part);
    response.write(events ? `data: ${line}\n\n` : `${line}\n`);
    lines += 1;
    if (typeof part === "object") onSent?.(part);
  }
  if (answer.ending === "cut" || call.cutAfter !== undefined) breakConnection(response);
  else if (answer.ending !== "silence") response.end();
}
