/*
 * Compares how soon a website's pages show something within the app and when the browser opens
 * them directly. Slow lines stand in for the network: 60 ms straight to the sites, or 40 ms to the
 * host and 40 ms from there on. `visit` walks through the same sites on both ways, one way after
 * the other, and `paintOf` tells when each page first painted.
 */
import { chromium, type Frame, type Page } from "@playwright/test";
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { frameWith, openSite, signIn } from "../../journeys/web/fixtures";
import { findChromium } from "../../scripts/findChromium.mjs";
import { type Site, startSites } from "../../service/sites/startSites";
import { startService } from "../../service/startService";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";
import { slowLine } from "./slowLine";

const runs = 9;
/** From the phone to a site, or from the phone to the host and from there on, in ms. */
const [direct, half] = [60, 40];

/**
 * One more than the runs: `s0` is where both ways start, and `s1` to `s9` are measured.
 */
const names = Array.from({ length: runs + 1 }, (_, at) => `s${at}`);

/** An ordinary page: nothing shows before its style is there. */
const site: Site = ({ url }) => {
  // The style may be kept for ten minutes. So a site's first page has to wait for a second
  // request, while its next page finds the style in the browser's cache.
  if (url.pathname === "/style.css") {
    const headers = { "content-type": "text/css", "cache-control": "max-age=600" };
    return { headers, body: "p { font: 16px sans-serif }" };
  }
  return `<!doctype html><title>${url.pathname}</title><link rel="stylesheet" href="/style.css">
    ${"<p>Some words that fill the page.</p>".repeat(200)}`;
};

/** How long until a site's next page, and the first page of another site, show something. */
export async function measure(): Promise<Row[]> {
  const sites = await startSites(
    Object.fromEntries(names.flatMap((it) => [`${it}.test`, `${it}.localhost`]).map((it) => [it, site])),
  );
  const sitePort = Number(new URL(Object.values(sites.addresses)[0]!).port);
  const [near, beyond] = [await slowLine(sitePort, direct), await slowLine(sitePort, half)];

  const service = await startService({ port: 0 });
  // Both ports have to be known before the host starts. It listens on `port`, but its settings
  // name `appPort`, where the slow line listens, so that the phone's requests take the line.
  const [port, appPort] = [await freePort(), await freePort()];
  const settings = readSettings({ PORT: String(port), API_URL: service.url, APP_URL: `http://localhost:${appPort}` });
  const localSites = Object.fromEntries(names.map((name) => [`${name}.test`, `http://127.0.0.1:${beyond.port}`]));
  const host = await startHost({ ...settings, localService: true, localSites });
  const line = await slowLine(port, half, appPort);

  const args = ["--disable-features=Translate"];
  const browser = await chromium.launch({ executablePath: findChromium(), args });
  try {
    const context = await newPhone(browser, { serviceWorkers: "allow", baseURL: host.url });
    const tab = await context.newPage();
    const through = await context.newPage();
    await signIn(through);
    const start = await openSite(through, "https://s0.test/");
    await tab.goto(`http://s0.localhost:${near.port}/`);
    const [alone, framed] = [await visit(tab, `localhost:${near.port}`, "http"), await visit(start, "test", "https")];
    const row = (name: string, kind: "next" | "first", atMost: number) =>
      compared({ name, value: framed[kind], unit: "ms", peer: "directly", peerValue: alone[kind], atMost });
    return [
      row("Another website's next page shows within the app", "next", 1.3),
      row("A website that was never visited shows within the app", "first", 1.9),
    ];
  } finally {
    await browser.close();
    await host.close();
    await service.close();
    await sites.close();
    for (const { server } of [near, beyond, line]) server.close();
  }
}

/** Goes from site to site, and in each from its first page to the next. */
async function visit(start: Page | Frame, domain: string, scheme: string): Promise<{ next: number; first: number }> {
  const times = { next: [] as number[], first: [] as number[] };
  let shown = start;
  for (const name of names.slice(1)) {
    // The order matters: the first page brings the style that the next one finds in the cache.
    for (const kind of ["first", "next"] as const) {
      const address = `${scheme}://${name}.${domain}/${kind}`;
      // The paint happens in another document, so the time has to be one that both share: the
      // document's origin plus the time since then.
      const began = await shown.evaluate((address) => {
        const now = performance.timeOrigin + performance.now();
        location.href = address;
        return now;
      }, address);
      // Only a frame has `page`. It is looked up anew by its address, and the next step goes on
      // from the frame that was found.
      if ("page" in shown) shown = await frameWith(shown.page(), address, shown);
      else await shown.waitForURL(address);
      times[kind].push((await paintOf(shown)) - began);
    }
  }
  return { next: median(times.next), first: median(times.first) };
}

const paintOf = (shown: Page | Frame) =>
  shown.evaluate(
    () =>
      new Promise<number>((resolve) => {
        // `buffered` also brings a paint from before the observer was there. With an origin of
        // 5000 and a paint at 130 this gives 5130, and a start at 4900 makes that 230 ms.
        new PerformanceObserver((list) => {
          const [paint] = list.getEntriesByName("first-contentful-paint");
          if (paint) resolve(performance.timeOrigin + paint.startTime);
        }).observe({ type: "paint", buffered: true });
      }),
  );
