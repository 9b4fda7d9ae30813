/*
 * Keeps two devices in one page, a small and a large one, and times the same actions on either.
 * The services are shared, so each measurement first puts its device's settings and, where needed,
 * its history, tabs or bookmarks in place. Measurements therefore have to run one at a time, and
 * `fill` has to come before them, since it stores the rows and makes the tab manager. Those that
 * open a page also wait until it has gone again.
 */
import { createRoot } from "react-dom/client";
import "../../../src/data/register";
import "../../../src/ui/theme/base.css";
import { SearchQueryService } from "../../../src/browser/agent/SearchQueryService";
import { Bookmarks } from "../../../src/browser/discover/Bookmarks";
import { PublishedAnswers } from "../../../src/browser/discover/PublishedAnswers";
import { VisitHistory } from "../../../src/browser/history/VisitHistory";
import { browserRoutes } from "../../../src/browser/routes";
import { BrowserTabManager } from "../../../src/browser/tabs/BrowserTabManager";
import { BrowserTabRepository } from "../../../src/browser/tabs/BrowserTabRepository";
import { TabPictures } from "../../../src/browser/tabs/TabPictures";
import { newTabPage } from "../../../src/browser/tabs/tabPages";
import type { Database } from "../../../src/data/Database";
import { bookmarksEntities, type CoreTables, visitHistoryEntities } from "../../../src/data/tables/coreTables";
import { FakeAccountSession, memoryStorage } from "../../../src/foundation/fakeServices";
import { replaceService, services } from "../../../src/foundation/services";
import { KeyValueStore } from "../../../src/foundation/storage/KeyValueStore";
import { writeSetting } from "../../../src/foundation/storage/readSetting";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";

replaceService("accountSession", () => new FakeAccountSession());
replaceService("eventTracker", () => ({ reportEvent() {} }) as never);
replaceService("temporaryChat", () => ({ isOn: false, subscribe() {} }) as never);
// The service keeps silent: what the device knows is all.
replaceService("apiClient", () => ({ executeRequest: () => new Promise(() => {}) }) as never);
replaceService("searchQueryService", () => new SearchQueryService());
replaceService("publishedAnswers", () => new PublishedAnswers());
// Icons never arrive, so they can't redraw a page while it is being timed.
replaceService("faviconManager", () => ({ iconOf: () => new Promise(() => {}) }) as never);

const minute = 60_000;

/** A device with so many visited pages and tabs. */
function deviceWith(visits: number, tabs: number) {
  // The number of visits is part of the path, `/20/core.db` and `/10000/core.db`, which keeps the
  // two databases apart.
  const database = services.databaseAccess.database({ path: `/${visits}/core.db`, schema: "core" });
  const settings = new KeyValueStore(memoryStorage());
  return { database: database as unknown as Database<CoreTables>, settings, visits, tabs };
}
const devices = { few: deviceWith(20, 1), many: deviceWith(10_000, 15) };
type Device = keyof typeof devices;

/**
 * One history per device serves all turns, unlike the bookmarks, which `discover` makes anew each
 * time.
 */
const histories = { few: new VisitHistory(devices.few.database), many: new VisitHistory(devices.many.database) };
/**
 * Empty until `fill` has run for a device. The measurements that need a manager count on that.
 */
const managers: Partial<Record<Device, BrowserTabManager>> = {};
/**
 * The turn before has left the other device's settings in place, so each function below calls this
 * first.
 */
const take = (name: Device) => replaceService("keyValueStore", () => devices[name].settings);

/** Each tab has gone through as many pages as one keeps. */
const longWay = (tab: number, title = "A page") =>
  Array.from({ length: 50 }, (_, at) => {
    const address = `https://site${tab}.test/a/rather/long/address/${at}`;
    return { asked: address, address, title: `${title} ${at}` };
  });

const measurements = {
  async fill(name: Device): Promise<void> {
    take(name);
    const { database, visits, tabs } = devices[name];
    // The visits lie a minute apart, the newest first: number 0 is from now, number 3 from three
    // minutes ago.
    const rows = Array.from({ length: visits }, (_, at) =>
      visitHistoryEntities.insert({
        url: `https://site${at}.test/`,
        type: "url",
        title: `Page ${at}`,
        timeStampMs: Date.now() - at * minute,
      }),
    );
    await database.transaction(async (sql) => {
      // 10,000 rows go in as 20 statements of 500, and 20 rows as a single one. The transaction
      // around them keeps all or none.
      for (let at = 0; at < rows.length; at += 500) {
        await sql
          .insertInto("visit_history_entities")
          .values(rows.slice(at, at + 500))
          .execute();
      }
    });
    await writeSetting("initBookmark", true);
    // The device with 20 visits gets 20 favourites, the other one 1,000. Both have a `Favorite 0`,
    // for which `discover` waits.
    const favorites = Array.from({ length: visits === 20 ? 20 : 1000 }, (_, at) =>
      bookmarksEntities.insert({ orderId: at, url: `https://site${at}.test/`, title: `Favorite ${at}` }),
    );
    await database.run((sql) => sql.insertInto("bookmarks_entities").values(favorites).execute());
    const manager = new BrowserTabManager(new BrowserTabRepository(database), new TabPictures(name));
    managers[name] = manager;
    for (let tab = 0; tab < tabs; tab++) {
      await manager.createBrowserTab([newTabPage("https://a.test/")]);
      // `longWay` gives 50 entries with the indexes 0 to 49. They go to the tab that is current
      // once the new one has been created.
      await manager.updatePagesFromHistory(manager.state.value.currentTabId, longWay(tab), 49);
    }
  },

  /** How many milliseconds it takes until a visit is stored. */
  async visit(name: Device): Promise<number> {
    take(name);
    const began = performance.now();
    // The clock makes the address a new one, so no turn repeats the visit of an earlier turn.
    await histories[name].updateVisit(`https://new.test/${began}`, { title: "New" });
    return performance.now() - began;
  },

  /** Opens the visited pages, and returns after how many milliseconds they can be seen. */
  async show(name: Device): Promise<number> {
    take(name);
    replaceService("visitHistory", () => histories[name]);
    replaceService("browserTabs", () => managers[name]!);
    const began = performance.now();
    // Nobody waits for the push itself. The time ends with the first frame in which a list item
    // stands in the document.
    void pages.push("/history");
    while (!document.querySelector("[role=listitem]")) await new Promise(requestAnimationFrame);
    const time = performance.now() - began;
    pages.back();
    // If the old list were still there, the next turn would find its items at once and measure
    // next to nothing.
    await new Promise((resolve) => setTimeout(resolve, 600)); // it has gone
    return time;
  },

  /** Types into the search page, and returns after how many milliseconds a visited page is proposed. */
  async suggest(name: Device): Promise<number> {
    take(name);
    replaceService("visitHistory", () => histories[name]);
    void pages.push("/browser/search");
    const field = await seen<HTMLTextAreaElement>("textarea");
    // The clock starts only now, so opening the search page isn't counted.
    const began = performance.now();
    // `Page 1` begins 11 of the 20 titles (1 and 10 to 19), but 1,111 of the 10,000.
    field.setRangeText("Page 1");
    // `setRangeText` fires no event, so the field's input is announced by hand. It has to bubble,
    // because React listens at its root.
    field.dispatchEvent(new InputEvent("input", { bubbles: true }));
    await seen("bdi");
    const time = performance.now() - began;
    pages.back();
    await new Promise((resolve) => setTimeout(resolve, 600)); // it has gone
    return time;
  },

  /** Opens the discover page, and returns after how many milliseconds the favourites can be seen. */
  async discover(name: Device): Promise<number> {
    take(name);
    replaceService("browserTabs", () => managers[name]!);
    const began = performance.now();
    // Making the bookmarks belongs to the measured time. A new object also has nothing left from
    // an earlier turn.
    replaceService("bookmarks", () => new Bookmarks(devices[name].database));
    void pages.push("/discovery");
    await seen("[aria-label='Favorite 0']");
    const time = performance.now() - began;
    pages.popTo("/home");
    await new Promise((resolve) => setTimeout(resolve, 600)); // it has gone
    return time;
  },

  /** A page changes its title. Returns after how many milliseconds the tabs tell of it. */
  async changeTitle(name: Device): Promise<number> {
    take(name);
    const manager = managers[name]!;
    // The clock tells this title from those of earlier turns. Without it, a state that still holds
    // the last change could pass for the new one.
    const title = `Changed ${performance.now()}`;
    const began = performance.now();
    void manager.updatePagesFromHistory(manager.state.value.currentTabId, longWay(0, title), 49);
    await new Promise<void>((resolve) => {
      const stop = manager.state.subscribe(({ currentTab }) => {
        // `longWay` puts the position after the title, so the first page is called `Changed 812.5
        // 0` and only its beginning can be compared.
        if (!currentTab?.pages[0]?.title?.startsWith(title)) return;
        stop();
        resolve();
      });
    });
    return performance.now() - began;
  },
};

/**
 * Looks once per frame, so a time that ends here is rounded up to a frame. An element that is
 * there already is returned without waiting, which is why the callers let old pages go first.
 */
async function seen<E extends Element>(selector: string): Promise<E> {
  for (;;) {
    const found = document.querySelector<E>(selector);
    if (found) return found;
    await new Promise(requestAnimationFrame);
  }
}

declare global {
  interface Window {
    browserMeasurements: typeof measurements;
  }
}

createRoot(document.getElementById("root")!).render(<PageStackView />);
// The home page draws nothing, so it adds no element that a measurement could take for its own.
await pages.start({
  "/browser/search": { ...browserRoutes["/browser/search"]!, areas: [] },
  "/discovery": { ...browserRoutes["/discovery"]!, areas: [], parent: undefined },
  "/history": { ...browserRoutes["/history"]!, areas: [], parent: undefined },
  "/home": { page: async () => ({ default: () => null }) } as never,
});
window.browserMeasurements = measurements;
