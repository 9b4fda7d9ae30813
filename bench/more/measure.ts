/*
 * Lets one conversation grow step by step and sets its late costs against its early ones, so that
 * a cost which rises with length shows as a ratio above 1. The films are exported on the way,
 * after 2 and after 19 steps, so the order of the calls decides how long each film is. Step costs
 * gather in one array up to the 105th, and the medians are taken from it at the end.
 */
import type { Browser, Page } from "@playwright/test";
import { RunScript } from "../../service/images/RunScript";
import type { RunningService } from "../../service/startService";
import { busyTime } from "../busyTime";
import { openApp } from "../openApp";
import { compared, median, type Row } from "../Row";

/** What a step of a long conversation costs the page, and a second of a long film. */
export async function measure(browser: Browser): Promise<Row[]> {
  const { page, service, close } = await openApp(browser, { acceptDownloads: true });
  try {
    await page.goto("/make_it_more");
    const costs: number[] = [];
    // The count is a total and not an addition: after 2 steps, `takeStepsTo(19)` takes 17 more.
    const takeStepsTo = async (count: number) => {
      while (costs.length < count) costs.push(await stepCost(page, service));
    };
    // With the two cards of its ending, a film of so many steps takes 9 s and 60 s.
    await takeStepsTo(2);
    const short = await filmTime(page);
    await takeStepsTo(19);
    const long = await filmTime(page);
    await takeStepsTo(105);
    // Film times are divided by film length: an export of 12,000 ms for 60 s gives 200 ms a
    // second. The slices hold ten steps each, the 96th to the 105th and the 6th to the 15th, so
    // one odd step hardly moves the median.
    return [
      compared({
        name: "A second of a film of 60 s",
        value: long / 60,
        unit: "ms",
        peer: "of one of 9 s",
        peerValue: short / 9,
        atMost: 1.5,
      }),
      compared({
        name: "The page's work for the 100th step of a growing picture",
        value: median(costs.slice(95, 105)),
        unit: "ms",
        peer: "for the tenth",
        peerValue: median(costs.slice(5, 15)),
        atMost: 1.5,
      }),
    ];
  } finally {
    await close();
  }
}

async function stepCost(page: Page, { control }: RunningService): Promise<number> {
  // Queued before the message is sent, so that it is there when the run begins.
  control.of(RunScript).next.push({ seconds: 0 });
  await page.getByRole("textbox", { name: "Message" }).fill("More boats");
  return busyTime(page, async () => {
    await page.getByRole("button", { name: "Send" }).tap();
    // "Generate again" may still stand there from the step before. Waiting for "Stop" first makes
    // sure that the new run has begun.
    await page.getByRole("button", { name: "Stop" }).waitFor();
    await page.getByRole("button", { name: "Generate again" }).waitFor();
  });
}

/** In ms, from the tap until the film is there. */
async function filmTime(page: Page): Promise<number> {
  const make = page.getByRole("button", { name: "Create a video" });
  await make.tap();
  await page.getByText(/\d selected/).waitFor();
  // The name may by now belong to more than one button, and the last one is meant.
  await make.last().tap();
  await page.getByRole("button", { name: "Pause" }).tap();
  // The clock starts only here, so that neither choosing the steps nor pausing the film counts.
  const begunAt = performance.now();
  await page.getByRole("button", { name: "Export" }).tap();
  await page.getByText("Ready to Share").waitFor({ timeout: 300_000 });
  const time = performance.now() - begunAt;
  await page.getByRole("button", { name: "Done" }).tap();
  await page.getByRole("textbox", { name: "Message" }).waitFor();
  return time;
}
