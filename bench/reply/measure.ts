import type { Browser } from "@playwright/test";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";
import type { Renderer } from "./page/main";

const unit = "ms";
/** Alone in its process a page may read the clock in steps of 5 µs, else of 100. */
const preciseClock = { "Cross-Origin-Opener-Policy": "same-origin", "Cross-Origin-Embedder-Policy": "require-corp" };

/** How long a growing reply takes for 40 more characters, with maths and highlighting on. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("reply", preciseClock);
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const growOnce = (renderer: Renderer, kilobytes: number, steps: number) =>
    page.evaluate((growth) => window.measureGrowth(...growth), [renderer, kilobytes * 1000, steps] as const);
  /**
   * Of each step counts the quickest of three runs, since other programs only ever slow it down. The lengths take
   * turns, because the machine's pace changes from one second to the next.
   */
  const grow = async (renderer: Renderer, lengths: readonly number[], steps = 180) => {
    const runs: (readonly number[])[][] = lengths.map(() => []);
    for (let run = 0; run < 3; run++) {
      for (const [index, kilobytes] of lengths.entries()) runs[index]!.push(await growOnce(renderer, kilobytes, steps));
    }
    return runs.map((run) => median(run[0]!.map((_, step) => Math.min(...run.map((times) => times[step]!)))));
  };
  try {
    await page.goto(served.url);
    await grow("reply", [2]); // warms up
    const [short, long, longest] = (await grow("reply", [2, 80, 400])) as [number, number, number];
    const [shortPeer, longPeer] = (await grow("streamdown", [2, 80])) as [number, number];
    const [slowPeer] = (await grow("react-markdown", [80], 15)) as [number];
    const name = (kilobytes: number) => `a reply of ${kilobytes} KB grows by 40 characters`;
    return [
      compared({ name: name(2), value: short, unit, peer: "streamdown", peerValue: shortPeer }),
      compared({
        name: name(80),
        value: long,
        unit,
        peer: "streamdown",
        peerValue: longPeer,
        atMost: 0.2,
      }),
      compared({
        name: name(80),
        value: long,
        unit,
        peer: "react-markdown",
        peerValue: slowPeer,
      }),
      compared({ name: name(400), value: longest, unit, peer: "2 KB", peerValue: short, atMost: 1.5 }),
    ];
  } finally {
    await page.close();
    await served.close();
  }
}
