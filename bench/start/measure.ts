/*
 * Times three starts, each from the navigation until a button can be tapped: the sign-in page, the
 * home page without cached files, and the home page with many conversations. The first two take
 * turns with a bare React page on a host of its own, the third with the same app holding a single
 * conversation. `open` does the timing for all of them, and what differs is the browser context it
 * gets: a new one for each run, or one that is kept. All share one app and its service, so they
 * run one after another.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import type { Browser, BrowserContext } from "@playwright/test";
import { build } from "vite";
import { freePort } from "../../host/freePort";
import { serveBuiltApp } from "../../host/serveBuiltApp";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { openDevice } from "../../journeys/start/device/openDevice";
import { signIn } from "../../journeys/start/device/signIn";
import { startApp } from "../../journeys/startApp";
import { packedFiles } from "../../scripts/packedFiles";
import { newPhone } from "../newPhone";
import { compareByTurns, type Row } from "../Row";

const turns = { runs: 15, warmUps: 0 };

export async function measure(browser: Browser): Promise<Row[]> {
  const app = await startApp();
  const bare = await startBarePage();
  try {
    // Within this block the name stands for the finished row and hides the imported `signIn`.
    const signIn = await measureSignInPage(browser, app.url, bare.url);
    // It knows none of the conversations on the device, and its list would take them away.
    app.service.control.failNext("/custom_bot/get_conversation_list", { silence: true }, Number.POSITIVE_INFINITY);
    // The awaits in the array run in order, so no measurement slows down another.
    return [signIn, await measureFirstHomePage(browser, app.url, bare.url), await measureHomePage(browser, app.url)];
  } finally {
    await Promise.all([app.close(), bare.close()]);
  }
}

/** What React alone needs for one button, served by the same host and packed as the app's files are. */
async function startBarePage() {
  const outDir = await mkdtemp(join(tmpdir(), "bare-"));
  const root = fileURLToPath(new URL("bare", import.meta.url));
  const plugins = [packedFiles()];
  await build({ configFile: false, logLevel: "error", root, plugins, build: { outDir, emptyOutDir: true } });
  // Only the port is given here. The same settings then go to the host and to what serves the
  // files.
  const settings = readSettings({ PORT: String(await freePort()) });
  const host = await startHost(settings, (server) => serveBuiltApp(server, settings, outDir));
  return { url: host.url, close: () => Promise.all([host.close(), rm(outDir, { recursive: true })]) };
}

/**
 * Opens the address and waits for a button that a tap would reach, and for the given text if there is one. Returns
 * how many ms that took.
 */
async function open(context: BrowserContext, url: string, text = ""): Promise<number> {
  const page = await context.newPage();
  // "commit" returns as soon as the answer begins to arrive, so the check below is already polling
  // while the page loads.
  await page.goto(url, { waitUntil: "commit" });
  const opening = await page.waitForFunction(
    (text) => {
      // Only the first enabled button in the document is tried.
      const button = document.querySelector("button:enabled");
      if (!button || !document.body.textContent.includes(text)) return undefined;
      const { x, y, width, height } = button.getBoundingClientRect();
      // Probes the middle of the button: at x 20 with a width of 100, that is x 70. If something
      // lies over it, the probe finds that instead and the wait goes on. `contains` also accepts
      // an icon or a label inside the button.
      if (!button.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return undefined;
      // The page's own clock counts from the start of the navigation, so the time for opening the
      // tab and for carrying the result back to this process stays out. Any number above 0 ends
      // the wait, while `undefined` lets it poll again on the next frame.
      return performance.now();
    },
    text,
    { polling: "raf" },
  );
  const time = (await opening.jsonValue()) as number;
  await page.close();
  return time;
}

async function measureSignInPage(browser: Browser, app: string, bare: string): Promise<Row> {
  const openAnew = async (url: string) => {
    // A new context has an empty cache, so every run loads all files anew. The option overrides
    // the "block" that `newPhone` sets by default, so here a service worker may register, as for a
    // real first visit.
    const context = await newPhone(browser, { serviceWorkers: "allow" });
    const time = await open(context, url);
    await context.close();
    return time;
  };
  return compareByTurns(
    {
      name: "From opening the address until the sign-in buttons can be tapped",
      peer: "a bare React page on the same host",
      atMost: 1.5,
      ...turns,
    },
    () => openAnew(app),
    () => openAnew(bare),
  );
}

/** For somebody who is signed in, but whose browser has none of the app's files, as after an update. */
async function measureFirstHomePage(browser: Browser, app: string, bare: string): Promise<Row> {
  const former = await newPhone(browser);
  await signIn(await openDevice(former, app));
  // Holds cookies and local storage but no cached files. Signing in once is therefore enough: each
  // context made from it is signed in and still has to load everything.
  const storageState = await former.storageState();
  await former.close();
  const openAnew = async (url: string, text?: string) => {
    const context = await newPhone(browser, { storageState });
    const time = await open(context, url, text);
    await context.close();
    return time;
  };
  return compareByTurns(
    {
      name: "From opening the address until the home page can be used, without any of its files",
      peer: "a bare React page on the same host",
      atMost: 3,
      ...turns,
    },
    () => openAnew(app, "How can I help you today?"),
    () => openAnew(bare),
  );
}

async function measureHomePage(browser: Browser, app: string): Promise<Row> {
  // The two devices are prepared side by side, which does no harm, as nothing is timed yet.
  const contexts = await Promise.all(
    [1000, 1].map(async (count) => {
      const context = await newPhone(browser);
      const device = await openDevice(context, app);
      await signIn(device);
      // The function runs in the page, so the count is handed over as an argument. The times rise
      // with the index, which makes "Conversation 999" the latest of the thousand.
      await device.evaluate(async (count) => {
        localStorage.setItem("config_key_homePageMode", "0"); // the complete layout
        const conversations = Array.from({ length: count }, (_, index) => ({
          conversationId: `conv:${index}`,
          chatBotUid: "tessor",
          title: `Conversation ${index}`,
          lastMessage: "An answer of a few words, as they are in lists",
          createdAt: index,
          updatedAt: index,
        }));
        await appServices.conversationRepository.insertOrUpdateConversationList({
          items: conversations,
          askedAt: Date.now(),
        });
      }, count);
      // Only the page closes. The context keeps the sign-in and the conversations for the runs
      // that follow.
      await device.close();
      return context;
    }),
  );
  const [many, one] = contexts as [BrowserContext, BrowserContext];
  // Both contexts serve for all runs, unlike in the other two measurements, so files that the
  // browser has cached can be used again. What differs between the two sides is the number of
  // conversations.
  const row = await compareByTurns(
    {
      name: "Start of a signed-in user with 1,000 conversations to a usable home page",
      peer: "the start with one",
      ...turns,
    },
    () => open(many, app, "Last chat"),
    () => open(one, app, "Last chat"),
  );
  await Promise.all(contexts.map((context) => context.close()));
  return row;
}
