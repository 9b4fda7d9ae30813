/*
 * Grows a long and a short agent run by turns in one page and compares how long the main thread is
 * busy with each. The page has both runs drawn beforehand, so their first drawing stays out of the
 * figures. Phone and server are closed even when a step fails.
 */
import type { Browser } from "@playwright/test";
import { busyTime } from "../busyTime";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";

/** What many steps and sources cost while the agent answers. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("agent");
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    // `growAnswer` picks its article by position, so both must stand there before the first call.
    await page.waitForFunction(() => "growAnswer" in window && document.querySelectorAll("article").length === 2);
    const name = "Main thread while a piece of the agent's answer comes in, with 300 steps and 200 sources";
    const grow = (run: "long" | "short") => busyTime(page, () => page.evaluate((it) => window.growAnswer(it), run));
    return [
      await compareByTurns(
        { name, peer: "with 3 and 2", runs: 9 },
        () => grow("long"),
        () => grow("short"),
      ),
    ];
  } finally {
    await phone.close();
    await served.close();
  }
}
