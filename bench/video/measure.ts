import type { Browser, Page } from "@playwright/test";
import { VideoScript } from "../../service/videos/VideoScript";
import { busyTime } from "../busyTime";
import { openApp } from "../openApp";
import { compareByTurns, type Row } from "../Row";

/** What the video tab costs the page's main thread: to open it, and to scroll through some rows of samples. */
export async function measure(browser: Browser): Promise<Row[]> {
  const { page, service, close } = await openApp(browser);
  const costWith = async (sampleCount: number) => {
    service.control.of(VideoScript).sampleCount = sampleCount;
    await page.goto("/home");
    await page.getByRole("navigation").getByRole("button", { name: "Video" }).waitFor();
    await page.waitForTimeout(1500); // what the home page still does is no part of it
    return busyTime(page, () => openAndScroll(page));
  };
  try {
    const names = { name: "Opening and scrolling the video tab, with 300 samples", peer: "with 20" };
    return [
      await compareByTurns(
        { ...names, runs: 7 },
        () => costWith(300),
        () => costWith(20),
      ),
    ];
  } finally {
    await close();
  }
}

async function openAndScroll(page: Page): Promise<void> {
  await page.getByRole("navigation").getByRole("button", { name: "Video" }).tap();
  await page.getByRole("list", { name: "Landscapes" }).evaluate(async (row) => {
    let list = row.parentElement!;
    while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY !== "auto") {
      list = list.parentElement!;
    }
    for (let step = 0; step < 90; step++) {
      list.scrollTop += step < 45 ? 12 : -12;
      await new Promise(requestAnimationFrame);
    }
  });
}
