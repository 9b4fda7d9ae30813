import type { Browser } from "@playwright/test";
import { openApp } from "../openApp";
import { compareByTurns, type Row } from "../Row";
import { typingCost } from "../typingCost";

/** What the main thread does for each letter that somebody types into a bot's instructions. */
export async function measureTyping(browser: Browser): Promise<Row> {
  const app = await openApp(browser);
  try {
    await app.page.goto("/create_bot");
    const costAfter = async (length: number) => {
      await app.page.getByRole("textbox", { name: "Instructions" }).fill("Some words. ".repeat(length / 12));
      return typingCost(app.page);
    };
    return await compareByTurns(
      {
        name: "A letter typed into a bot's instructions of 5,000 characters",
        peer: "into an empty field",
        runs: 6,
        atMost: 2, // a bare field alone needs 1.4 times as long with such a text
      },
      () => costAfter(5000),
      () => costAfter(0),
    );
  } finally {
    await app.close();
  }
}
