import type { Browser } from "@playwright/test";
import { compared, median, type Row } from "../Row";
import { servePage } from "../servePage";
import type { Kind } from "./page/main";

const length = 200_000;
const steps = 60;

/** How long an artifact that is being written takes for 40 more characters, beside code of the same length. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("artifacts");
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const times: Record<Kind, (readonly number[])[]> = { code: [], artifact: [] };
  try {
    await page.goto(served.url);
    for (let run = 0; run < 3; run++) {
      for (const kind of ["code", "artifact"] as const) {
        times[kind].push(
          await page.evaluate((growth) => window.measureArtifact(...growth), [kind, length, steps] as const),
        );
      }
    }
  } finally {
    await page.close();
    await served.close();
  }
  // Of each step the quickest run counts: other programs only ever slow it down.
  const quickest = (runs: readonly (readonly number[])[]) =>
    median(runs[0]!.map((_, step) => Math.min(...runs.map((run) => run[step]!))));
  return [
    compared({
      name: "an artifact of 200 KB grows by 40 characters",
      value: quickest(times.artifact),
      unit: "ms",
      peer: "code",
      peerValue: quickest(times.code),
      atMost: 1.5,
    }),
  ];
}
