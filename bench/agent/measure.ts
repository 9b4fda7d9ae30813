import type { Browser } from "@playwright/test";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";
import { servePage } from "../servePage";

/** What many steps and sources cost while the agent answers. */
export async function measure(browser: Browser): Promise<Row[]> {
  const served = await servePage("agent", {
    // Alone in its process a page may read the clock in steps of 5 µs, else of 100.
    "Cross-Origin-Opener-Policy": "same-origin",
    "Cross-Origin-Embedder-Policy": "require-corp",
  });
  const phone = await newPhone(browser);
  try {
    const page = await phone.newPage();
    await page.goto(served.url);
    await page.waitForFunction(() => "growAnswer" in window && document.querySelectorAll("article").length === 2);
    const name = "A piece of the agent's answer shows, with 300 steps and 200 sources";
    return [
      await compareByTurns(
        { name, peer: "with 3 and 2", runs: 100, warmUps: 20 },
        () => page.evaluate(() => window.growAnswer("long")),
        () => page.evaluate(() => window.growAnswer("short")),
      ),
    ];
  } finally {
    await phone.close();
    await served.close();
  }
}
