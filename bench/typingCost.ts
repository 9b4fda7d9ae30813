import type { Page } from "@playwright/test";

const letters = 50;

/** Makes the measurement: what the main thread does for each letter that is typed into the focused field, in ms. */
export async function typingCost(page: Page): Promise<() => Promise<number>> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Performance.enable", { timeDomain: "threadTicks" });
  const worked = async () => {
    const { metrics } = await devTools.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  return async () => {
    await page.waitForTimeout(300); // what came before has ended
    const before = await worked();
    await page.keyboard.type("a".repeat(letters), { delay: 20 });
    return ((await worked()) - before) / letters;
  };
}
