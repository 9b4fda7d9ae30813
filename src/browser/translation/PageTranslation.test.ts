/*
 * Checks which pages of a tab are marked as translated when the page loads, changes its address or
 * is left in the middle of the work. Translator, views and toast are mocked. A fake frame offers
 * words, and a fake tab list takes in the statuses through notePage. The tests change these shared
 * objects in place, so beforeEach sets words, address, index and tabs anew.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { TabPage } from "../../data/records/TabPage";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { newTabPage } from "../tabs/tabPages";
import { PageTranslation } from "./PageTranslation";

/**
 * Calls of vi.mock move above the imports, so what they hand out has to be hoisted as well. The
 * error class is needed because PageTranslation tests failures with `instanceof`.
 */
const translator = vi.hoisted(() => ({ translateTexts: vi.fn(), NoTranslatorError: class extends Error {} }));
vi.mock("./translateTexts", () => translator);
vi.mock("./TranslationBar", () => ({ TranslationBar: undefined }));
vi.mock("./TranslationButton", () => ({ TranslationButton: undefined }));
vi.mock("../../ui/overlay/showToast", () => ({ showToast: () => {} }));
vi.mock("../../ui/web/searchAddresses", () => ({ isAppSearchPage: () => false }));

// Node 20 doesn't have it yet.
Promise.withResolvers ??= function withResolvers<T>() {
  // The promise calls its function at once, so `parts` holds both callbacks before it is returned.
  const parts = {} as PromiseWithResolvers<T>;
  const promise = new Promise<T>((resolve, reject) => Object.assign(parts, { resolve, reject }));
  return Object.assign(parts, { promise });
};

/** The words that the page still has to offer. */
let words: string[];
const frame = {
  index: 0,
  question: {},
  // Reading empties the list: the first call offers "Tea", the next one nothing, and the
  // translation then waits until the page has more.
  callPageMethod: async () => JSON.stringify({ texts: words.splice(0).map((word, index) => [index, word]) }),
};
/**
 * A real Notifier, so that a test can change `progress` and then wake whoever waits for the load.
 */
const browser = Object.assign(new Notifier(), { tabId: 1, address: "a", progress: 100, frame });
const tabs = new ValueStream<{ tabs: { id: number; pages: TabPage[] }[] }>({ tabs: [] });
let translation: PageTranslation;

beforeEach(() => {
  registerFakeServices();
  [words, browser.address, frame.index] = [["Tea"], "a", 0];
  tabs.set({ tabs: [{ id: 1, pages: [newTabPage("a"), newTabPage("b")] }] });
  replaceService("browserTabs", () => ({ state: tabs, loaded: async () => {}, notePage }) as never);
  translator.translateTexts.mockReset().mockResolvedValue(["Tee"]);
  translation = new PageTranslation(browser as unknown as BrowserViewModel);
});

async function notePage(_tab: number, address: string, known: Partial<TabPage>): Promise<void> {
  // Only pages with this address change, so `statuses` shows for which page something was stored.
  const pages = tabs.value.tabs[0]!.pages.map((page) => (page.url === address ? { ...page, ...known } : page));
  tabs.set({ tabs: [{ id: 1, pages }] });
}
const statuses = () => tabs.value.tabs[0]!.pages.map(({ translationStatus }) => translationStatus);

test("a page that is translated while it loads, and changes only its address, stays a translated one", async () => {
  browser.progress = 10;
  void translation.translate();
  // 40 is below 80 and ends any run, but the wish to translate is still waiting for the load and
  // outlives it.
  translation.progressChanged(40);
  browser.progress = 100;
  browser.notifyListenersSafely();
  await vi.waitFor(() => expect(statuses()).toEqual(["enabled", "none"]));
  // The frame stays the same object, so uriChanged keeps the run and wakes it. Its next round
  // finds "b" unmarked and stores the status there.
  [browser.address, frame.index] = ["b", 1];
  translation.uriChanged("a", "b");
  // The status is "enabled" at once, since the run has begun, though "b" itself is marked only
  // later.
  expect(translation).toMatchObject({ status: "enabled", isWaiting: false });
  await vi.waitFor(() => expect(statuses()).toEqual(["enabled", "enabled"]));
  await translation.showOriginal();
  expect(translation.status).toBe("available");
});

test.each([
  ["another page is opened", () => void Object.assign(frame, { question: {} })],
  ["the original is wanted", () => void translation.showOriginal()],
])("nothing is translated when %s before the page has loaded", async (_, change) => {
  browser.progress = 10;
  // Not awaited yet, as it can't go on before the progress is at 100. The change has to fall into
  // this wait.
  const end = translation.translate();
  change();
  browser.progress = 100;
  browser.notifyListenersSafely();
  await end;
  expect(translator.translateTexts).not.toHaveBeenCalled();
});

test("a translation that comes too late marks no page", async () => {
  // Holds the translator's answer back until the tab has moved on to "b".
  const late = Promise.withResolvers<string[]>();
  translator.translateTexts.mockReturnValue(late.promise);
  const end = translation.translate();
  await vi.waitFor(() => expect(translator.translateTexts).toHaveBeenCalled());
  // Ends the run while the translator is at work. When the answer comes, #follow sees that its run
  // is no longer the current one and returns before it stores anything, for "a" or for "b".
  translation.progressChanged(10);
  [browser.address, frame.index] = ["b", 1];
  late.resolve(["Tee"]);
  await end;
  expect(statuses()).toEqual(["none", "none"]);
});
