import type { Browser, Page } from "@playwright/test";
import type { Row } from "./Row";

interface TraceEvent {
  readonly name: string;
  readonly tid: number;
  readonly pid: number;
  /** In µs. */
  readonly ts: number;
  /** The processor's time for it, in µs. Neither other programs nor waiting count. */
  readonly tdur: number;
}

/** How long the page's main thread works for each frame during some work. */
export async function measureFrames(
  browser: Browser,
  page: Page,
  during: string,
  work: () => Promise<unknown>,
): Promise<Row> {
  await browser.startTracing(page, { categories: ["disabled-by-default-devtools.timeline"] });
  await work();
  const times = busyTimesByFrame(await browser.stopTracing()).sort((a, b) => a - b);
  return {
    name: `Main thread in 95 of 100 frames while ${during}`,
    value: times[Math.floor(times.length * 0.95)]!,
    unit: "ms",
    atMost: 16,
  };
}

/** In ms, from a trace of the browser's timeline. */
function busyTimesByFrame(trace: Buffer): number[] {
  const { traceEvents } = JSON.parse(trace.toString()) as { traceEvents: readonly TraceEvent[] };
  const frames = traceEvents.filter(({ name }) => name === "BeginCommitCompositorFrame").sort((a, b) => a.ts - b.ts);
  const tasks = traceEvents.filter(({ name, pid, tid }) => {
    return name === "RunTask" && pid === frames[0]?.pid && tid === frames[0]?.tid;
  });
  return frames.slice(1).map((frame, index) => {
    const belongs = tasks.filter(({ ts }) => ts > frames[index]!.ts && ts <= frame.ts);
    return belongs.reduce((sum, { tdur }) => sum + tdur, 0) / 1000;
  });
}
