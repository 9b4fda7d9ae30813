import type { Browser } from "@playwright/test";
import { startApp } from "../../journeys/startApp";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { typingCost } from "../typingCost";

/** What the main thread does for each letter that somebody types into a bot's instructions. */
export async function measureTyping(browser: Browser): Promise<Row> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    const page = await context.newPage();
    await page.goto(app.url);
    await page.getByRole("button", { name: "Continue with Google" }).tap();
    await page.getByRole("button", { name: "Mira Holt" }).tap();
    await page.waitForURL(/\/home/);
    await page.goto(`${app.url}/create_bot`);
    const instructions = page.getByRole("textbox", { name: "Instructions" });
    await instructions.waitFor();
    const letterCost = await typingCost(page);

    async function costPerLetter(length: number): Promise<number> {
      await instructions.fill("Some words. ".repeat(length / 12));
      return letterCost();
    }
    const runs: { long: number; empty: number }[] = [];
    while (runs.length < 7) runs.push({ long: await costPerLetter(5000), empty: await costPerLetter(0) });
    const measured = runs.slice(1); // the first one warms up
    return compared({
      name: "A letter typed into a bot's instructions of 5,000 characters",
      value: median(measured.map(({ long }) => long)),
      unit: "ms",
      peer: "into an empty field",
      peerValue: median(measured.map(({ empty }) => empty)),
      atMost: 1.5,
    });
  } finally {
    await context.close();
    await app.close();
  }
}
