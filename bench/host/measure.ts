/*
 * Takes two figures of the host. The delay is the difference between two readers of the same
 * streamed lines, one of them behind the host. The size of the scripts is read from the browser's
 * own resource timings, after the app's page has shown a button.
 */
import { createServer, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { setTimeout as wait } from "node:timers/promises";
import type { Browser } from "@playwright/test";
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { startApp } from "../../journeys/startApp";
import { median, type Row } from "../Row";

const lines = 500;

export async function measure(browser: Browser): Promise<Row[]> {
  return [await measureDelay(), await measureScripts(browser)];
}

/** Sends each line to two readers in the same moment, to one directly and to the other one through the host. */
async function measureDelay(): Promise<Row> {
  const replies: ServerResponse[] = [];
  const service = createServer((_, response) => {
    replies.push(response);
    // Node would hold the headers back until the first line is written, but lines are written only
    // after both readers have their headers. Without the flush, each side would wait for the
    // other.
    response.writeHead(200, { "content-type": "text/event-stream" }).flushHeaders();
  });
  // Port 0 lets the system choose a free port, which is read from the address afterwards.
  await new Promise<void>((resolve) => service.listen(0, "127.0.0.1", resolve));
  const serviceUrl = `http://127.0.0.1:${(service.address() as AddressInfo).port}`;
  const host = await startHost(readSettings({ PORT: String(await freePort()), API_URL: serviceUrl }));

  const [direct, hosted] = await Promise.all([readArrivals(serviceUrl), readArrivals(host.url)]);
  for (let line = 0; line < lines; line++) {
    // The first reader waits less, so they take turns.
    for (const reply of line % 2 ? replies : replies.toReversed()) reply.write(`data: {"text":"line ${line}"}\n\n`);
    await wait(4);
  }
  for (const reply of replies) reply.end();
  const [directTimes, hostedTimes] = await Promise.all([direct.times, hosted.times]);
  await host.close();
  service.close();
  return {
    name: "The host's delay on a streamed line, beyond the service asked directly",
    value: median(hostedTimes.map((time, line) => time - directTimes[line]!)),
    unit: "ms",
    atMost: 1,
  };
}

/** Resolves once the reply has begun, to the times at which its lines arrive. */
async function readArrivals(url: string): Promise<{ times: Promise<number[]> }> {
  const { body } = await fetch(`${url}/api/chat`, { headers: { origin: url } });
  const read = async () => {
    const times: number[] = [];
    for await (const piece of body!.pipeThrough(new TextDecoderStream())) {
      // One piece can bring several lines, and each blank line ends one, so a piece with three of
      // them adds three times.
      for (const _ of piece.matchAll(/\n\n/g)) times.push(performance.now());
    }
    return times;
  };
  // The promise is wrapped in an object because an async function waits for a promise that it
  // returns. Returned bare, it would keep the caller until the stream ends, before a line was
  // sent.
  return { times: read() };
}

async function measureScripts(browser: Browser): Promise<Row> {
  const app = await startApp();
  const page = await browser.newPage();
  await page.goto(app.url);
  await page.getByRole("button").first().waitFor();
  const bytes = await page.evaluate(() => {
    const firstScreen = performance.getEntriesByName("first-contentful-paint")[0]!.startTime;
    const files = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
    // Both times count from the start of the navigation, so they can be compared. The encoded size
    // is the one before decompression.
    return files // the home page's come right after it
      .filter(({ name, responseEnd }) => name.endsWith(".js") && responseEnd < firstScreen)
      .reduce((sum, file) => sum + file.encodedBodySize, 0);
  });
  await page.close();
  await app.close();
  return { name: "JavaScript loaded before the first screen", value: bytes / 1024, unit: "KB", atMost: 120 };
}
