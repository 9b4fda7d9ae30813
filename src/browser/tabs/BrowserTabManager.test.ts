/*
 * Runs the tab manager with its real repository on a database in memory, while pictures, web data
 * and the temporary chat are replaced by small fakes. Each test gets a new database and manager,
 * but the chat's notifier is shared, and managers of earlier tests stay subscribed to it. Most
 * checks read the manager's state as a short list of addresses and wait for it, because the state
 * follows the database through a watch.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { BrowserTabManager } from "./BrowserTabManager";
import { BrowserTabRepository } from "./BrowserTabRepository";
import type { TabPictures } from "./TabPictures";
import { newTabPage } from "./tabPages";

/**
 * Mock factories are lifted above the imports, so what they use has to be lifted too. It is an
 * object so that a test can swap the step after the mock has been made.
 */
const steps = vi.hoisted(() => ({ webData: async () => {} }));
vi.mock("../../foundation/requests/hosts", () => ({ searchHost: () => "search.example" }));
vi.mock("../../ui/web/keptFrames", () => ({ keptFrames: { end: () => {} } }));
vi.mock("../../ui/web/clearWebData", () => ({ clearWebData: () => steps.webData() }));
vi.mock("../../ui/pictures/siteIcons", () => ({ forgetSiteIcons: () => {} }));

const temporaryChat = Object.assign(new Notifier(), { isOn: false });
const day = 24 * 60 * 60 * 1000;
const pictures = new Map<string, Blob>();
let database: Awaited<ReturnType<typeof memoryCoreDatabase>>;
let tabs: BrowserTabManager;
let account: ReturnType<typeof registerFakeServices>;

beforeEach(async () => {
  account = registerFakeServices();
  // Has to come before the manager is made, which takes the chat from the services once, in a
  // field.
  replaceService("temporaryChat", () => temporaryChat as never);
  pictures.clear();
  steps.webData = async () => {};
  database = await memoryCoreDatabase();
  tabs = new BrowserTabManager(new BrowserTabRepository(database), {
    put: async (name: string, picture: Blob) => void pictures.set(name, picture),
    remove: async (name: string) => void pictures.delete(name),
    // Does nothing, so a picture that is gone from the map was removed by its name or by `clear`.
    removeAllBut: async () => {},
    clear: async () => pictures.clear(),
  } as unknown as TabPictures);
  // Until the watch has answered for the first time, the state has no tabs.
  await tabs.loaded();
});

const open = async (url: string) => (await tabs.createBrowserTab([newTabPage(url)]))!;
/**
 * Writes each tab as the address of its last page, with a star for the current one: "a", "b *".
 */
const shown = () => {
  const { tabs: all, currentTab } = tabs.state.value;
  return all.map((tab) => `${tab.pages.at(-1)?.url ?? "empty"}${tab.id === currentTab?.id ? " *" : ""}`);
};
/**
 * Tries again until the list matches, since the watch may tell of a change only after the call has
 * resolved.
 */
const shows = (...expected: string[]) => vi.waitFor(() => expect(shown()).toEqual(expected));

test("after the current tab comes the one before it, else the next, else an empty one", async () => {
  const [a, b, c] = [await open("a"), await open("b"), await open("c")];
  await tabs.removeTab(c);
  await shows("a", "b *");
  // The first tab has none before it, so its removal falls to the next one, b.
  tabs.switchTab(a);
  await tabs.removeTab(a);
  await shows("b *");
  await tabs.removeTab(b);
  await shows("empty *");
  // This tab is already gone. The manager finds no such id among the stored ones and returns
  // without touching the empty tab.
  await tabs.removeTab(a);
  await shows("empty *");
});

test("a start makes an empty tab current and keeps one of them, but takes none from an open page", async () => {
  await open("a");
  await tabs.createBrowserTab();
  await tabs.createBrowserTab();
  await tabs.initTabsForAccount();
  await shows("a", "empty *");
  const silent = (await tabs.createBrowserTab())!;
  // A held tab makes the start skip its search for an empty tab, and the tidying of empty ones
  // with it, so both stay.
  const leave = tabs.hold(silent);
  await tabs.initTabsForAccount();
  await shows("a", "empty", "empty *");
  leave();
});

test("a start that is slow leaves the tab that was opened meanwhile", async () => {
  await open("a");
  const started = tabs.initTabsForAccount();
  // Opening switches to the new tab, which raises the count of choices. The start compares that
  // count before it switches, and gives way.
  await open("wanted");
  await started;
  expect(tabs.state.value.currentTab?.pages[0]?.url).toBe("wanted");
});

test("what is opened while the app starts takes no earlier tab's place", async () => {
  await open("a");
  void tabs.initTabsForAccount();
  // Waits for the start first. Without that it would return the tab that was current before, with
  // its page "a".
  expect((await tabs.tabToOpenIn())!.pages).toEqual([]);
});

test("unused tabs close after their period, those on the screen stay", async () => {
  const old = [await open("old"), await open("held")].map(({ id }) => id);
  const leave = tabs.hold(old[1]!);
  await open("new");
  const lastUse = { update_time_stamp_ms: Date.now() - 2 * day };
  // Written past the repository, whose own update would stamp the row with the present time.
  await database.run((sql) => sql.updateTable("tab_entities").set(lastUse).where("id", "in", old).execute());
  // Two days are less than a week, and a value that is not a known period closes nothing here
  // either.
  for (const period of ["oneWeek", "a word of another version"]) {
    await writeSetting("autoClearTabs", period);
    await tabs.clearOutdatedTabs();
    await shows("old", "held", "new *");
  }
  await writeSetting("autoClearTabs", "oneDay");
  await tabs.clearOutdatedTabs();
  await shows("held", "new *");
  leave();
});

test("what was opened beside a temporary chat ends with the mode, or with the app", async () => {
  await open("a");
  for (const end of [() => temporaryChat.notifyListenersSafely(), () => void tabs.initTabsForAccount()]) {
    temporaryChat.isOn = true;
    // The first address gets a new tab, as "a" is older than the chat. The second finds that new
    // tab current and reuses it, so only "more" is left to see.
    for (const url of ["secret", "more"]) {
      await tabs.tabNavigationToNewPage((await tabs.tabToOpenIn())!, newTabPage(url));
    }
    await shows("a", "more *");
    // Nobody is told yet, so the tab is still listed, but already counts as ended.
    temporaryChat.isOn = false;
    expect(tabs.state.value.tabs.map((tab) => tabs.hasEnded(tab))).toEqual([false, true]);
    const leave = tabs.hold(1); // no empty tab comes at the start
    end();
    await shows("a *");
    leave();
  }
});

test("an account that is left beside a temporary chat forgets nothing in place of the next one", async () => {
  const { id } = await open("a");
  account.activeUserUid = "u2";
  // The next account's list names the same id. Working through it here would close a tab of the
  // account that was left.
  await writeSetting("temporaryTabs", [`${id}`]);
  temporaryChat.notifyListenersSafely();
  // Forgetting runs unawaited, and that nothing happens can't be waited for, so this gives it some
  // time.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(await tabs.getTab(id)).toBeDefined();
  expect(readSetting("temporaryTabs")).toEqual([`${id}`]);
});

test("an older tab forgets what it showed beside a temporary chat, and the service which searches were made", async () => {
  const forget = vi.fn(async () => true);
  replaceService("searchQueryService", () => ({ sessions: { forget } }) as never);
  const page = (asked: string, address = asked) => ({ asked, address, title: "" });
  const answers = "https://search.example/answers";
  // Search 1 was made before the chat, and 2 was opened by an address that already had its number.
  // Only 3 gets its number during the chat, so only 3 is to be forgotten.
  const [earlier, opened] = [page(`${answers}?q=tea`, `${answers}/1?q=tea`), page(`${answers}/2?q=pot`)];
  const tab = await open("a");
  await tabs.updatePagesFromHistory(tab, [earlier], 0);
  temporaryChat.isOn = true;
  const made = page(`${answers}?q=secret`, `${answers}/3?q=secret`);
  await tabs.updatePagesFromHistory(tab, [earlier, opened, made], 2);
  // Keeps nothing, since the tab is older than the chat: its stored picture stays as it was.
  await tabs.putSnapshot(tab, new Blob(["secret"]));
  expect((await tabs.getTab(tab))?.pages).toHaveLength(3); // as long as the chat goes on
  temporaryChat.isOn = false;
  temporaryChat.notifyListenersSafely();
  await shows(`${earlier.address} *`);
  expect(pictures.size).toBe(0);
  expect(new Set(forget.mock.calls.flat())).toEqual(new Set(["3"])); // the former tests' tabs hear of it, too
});

test("a page keeps what is known of it when its frame tells of its address, also while a summary is written", async () => {
  const tab = await open("https://a.test/");
  const frame = (asked: string, address = asked) => ({ asked, address, title: `${address}!` });
  // Started together, the writes queue up in this order, and each works on what the one before has
  // stored. Page "b" joins with the second, so only the third adds to it.
  const wait = [
    tabs.tabUpdatePages(tab, (pages) => pages.map((page) => ({ ...page, conversationId: "c1" }))),
    tabs.updatePagesFromHistory(tab, [frame("https://a.test/", "https://a.test/home"), frame("b")], 1),
    tabs.tabUpdatePages(tab, (pages) => pages.map((page) => ({ ...page, summarized: true }))),
  ];
  expect(await Promise.all(wait)).toEqual([true, true, true]);
  expect(await tabs.getTab(tab)).toMatchObject({
    currentPageIndex: 1,
    pages: [
      { originUrl: "https://a.test/", url: "https://a.test/home", conversationId: "c1", summarized: true },
      { url: "b", title: "b!", summarized: true },
    ],
  });
  // Another address was asked for in the first place, so the conversation and the summary of the
  // former page don't pass to it.
  await tabs.updatePagesFromHistory(tab, [frame("c"), frame("b")], 0);
  expect((await tabs.getTab(tab))?.pages[0]).toEqual({ ...newTabPage("c"), title: "c!" });
});

test("a tab that begins anew shows nothing of its former pages from then on", async () => {
  const tab = await open("a");
  await tabs.putSnapshot(tab, new Blob(["a"]));
  await tabs.tabNavigationToNewPage(tab, newTabPage("b"));
  // Checked without waiting: the manager publishes the new page itself, ahead of the watch.
  expect([shown(), tabs.state.value.currentTab?.snapshotFilePath, pictures.size]).toEqual([["b *"], "", 0]);
});

test("each tab has one picture, and none is left of a closed one", async () => {
  const tab = await open("a");
  // Each picture gets a name of its own. The later turn finds the earlier name in the row and
  // removes that picture.
  await Promise.all([tabs.putSnapshot(tab, new Blob(["1"])), tabs.putSnapshot(tab, new Blob(["2"]))]);
  expect([...pictures.keys()]).toEqual([(await tabs.getTab(tab))?.snapshotFilePath]);
  await tabs.putSnapshot(tab); // its page can't be had
  expect([...pictures.keys()]).toEqual([]);
  await tabs.removeTab(tab);
  // The picture is stored before the row is looked up. As there is no row any more, the new
  // picture itself is removed.
  await tabs.putSnapshot(tab, new Blob(["late"]));
  expect([...pictures.keys()]).toEqual([]);
});

test("clearing runs every step, and says when one has failed", async () => {
  const cleared: string[] = [];
  const step = (name: string) => async () => {
    cleared.push(name);
    return true;
  };
  replaceService("visitHistory", () => ({ clear: step("visits") }) as never);
  replaceService("faviconManager", () => ({ clear: step("icons") }) as never);
  await open("a");
  steps.webData = () => Promise.reject(new Error("offline"));
  expect(await tabs.clearBrowsingHistory()).toBe(false);
  // The failure comes first in the list, yet the others have run, since all are started before any
  // is awaited.
  expect(cleared).toEqual(["visits", "icons"]);
  await shows("empty *");
  steps.webData = async () => {};
  expect(await tabs.clearBrowsingHistory()).toBe(true);
});
