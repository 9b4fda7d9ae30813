import type { Answer, StreamItem } from "./Answer";
import { breakConnection } from "./breakConnection";
import type { Call } from "./Call";
import { playParts } from "./playParts";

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
  await playParts(answer, {
    signal: clientGone,
    most: call.cutAfter,
    send(line, part) {
      response.write(events ? `data: ${line}\n\n` : `${line}\n`);
      if (typeof part === "object") onSent?.(part);
    },
  });
  if (clientGone.aborted) return;
  if (answer.ending === "cut" || call.cutAfter !== undefined) breakConnection(response);
  else if (answer.ending !== "silence") response.end();
}
