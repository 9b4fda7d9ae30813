/*
 * Compares how long the app takes to translate the first screen of a very long page and of a short
 * one. Both pages come from local sites and are opened in turns in the same signed-in tab.
 * `translate` opens the page, taps through the tools to the last button, and takes the time from
 * that click until the page's heading has changed.
 */
import { chromium, type Page } from "@playwright/test";
import { startApp } from "../../journeys/startApp";
import { openSite, signIn } from "../../journeys/web/fixtures";
import { findChromium } from "../../scripts/findChromium.mjs";
import { type Site, startSites } from "../../service/sites/startSites";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";

/**
 * The heading comes first, so it is on the first screen however many texts follow.
 */
const pageOf =
  (texts: number): Site =>
  () =>
    `<!doctype html><title>Long</title><h1>First words</h1>${"<p>Some words that fill the page.</p>".repeat(texts)}`;

/** How long until the first screen of a page is translated. */
export async function measure(): Promise<Row[]> {
  const sites = await startSites({ "long.test": pageOf(10_000), "short.test": pageOf(200) });
  const app = await startApp({ sites: sites.addresses });
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ["--disable-features=Translate"],
  });
  try {
    const context = await newPhone(browser, { serviceWorkers: "allow", baseURL: app.url });
    const page = await context.newPage();
    const offer = page.getByRole("dialog", { name: "Turn on notifications?" });
    await page.addLocatorHandler(offer, () => offer.getByRole("button", { name: "Not now" }).tap());
    await signIn(page);
    return [
      await compareByTurns(
        { name: "The first screen of a page with 10,000 texts is translated", peer: "with 200", runs: 7 },
        () => translate(page, "https://long.test/"),
        () => translate(page, "https://short.test/"),
      ),
    ];
  } finally {
    await browser.close();
    await app.close();
    await sites.close();
  }
}

async function translate(page: Page, address: string): Promise<number> {
  const frame = await openSite(page, address);
  await page.getByRole("button", { name: "Tools" }).last().tap();
  await page.getByRole("button", { name: "Translate" }).last().tap();
  const button = page.getByRole("button", { name: "Translate", exact: true }).last();
  await button.waitFor();
  await page.waitForTimeout(1000); // the picture of the tab is taken by then, which is work of its own
  // Not awaited yet: the frame has to be watching before the click, or the time until it begins to
  // look would count too.
  const translated = frame.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const look = () => {
          if (document.querySelector("h1")?.textContent?.startsWith("[")) resolve(Date.now());
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  // The click and the heading belong to different documents, whose `performance.now()` count from
  // different moments, so both sides use `Date.now()`. A click at 1000 and a changed heading at
  // 1180 give 180 ms.
  const began = await button.evaluate((it: HTMLElement) => {
    const now = Date.now();
    it.click();
    return now;
  });
  return (await translated) - began;
}
