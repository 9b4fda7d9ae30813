import type { Page } from "@playwright/test";

/** How long the page's main thread computes during some work, in ms. Other programs on the machine don't count. */
export async function busyTime(page: Page, work: () => Promise<unknown>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send("Performance.enable", { timeDomain: "threadTicks" });
  const taskTime = async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  const before = await taskTime();
  await work();
  const time = (await taskTime()) - before;
  await session.detach();
  return time;
}
