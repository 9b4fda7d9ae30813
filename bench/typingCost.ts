import type { Page } from "@playwright/test";
import { busyTime } from "./busyTime";

const letters = 50;

/** What the main thread does for each letter that is typed into the focused field, in ms. */
export async function typingCost(page: Page): Promise<number> {
  await page.waitForTimeout(300); // what came before has ended
  return (await busyTime(page, () => page.keyboard.type("a".repeat(letters), { delay: 20 }))) / letters;
}
