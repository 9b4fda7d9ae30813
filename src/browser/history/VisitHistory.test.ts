/*
 * Tests the history of visits on a database in memory, made anew for each test. Visits go in
 * through `recordVisit` for what was opened from the address field and `updateVisit` for pages
 * being shown, and are read back with `newest` and `find`. The host names are fixed, so that
 * addresses of searches can be told from those of other pages.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { searchAgentTaskUrl } from "../../ui/web/searchAddresses";
import { VisitHistory } from "./VisitHistory";

vi.mock("../../foundation/requests/hosts", () => ({
  searchHost: () => "search.example",
  searchHostUrl: () => "https://search.example",
  webBaseUrl: () => "https://web.example",
}));

/**
 * The fake service hands out this same object each time, so a test can switch the temporary chat
 * on and off midway.
 */
const chat = { isOn: false };
let history: VisitHistory;

beforeEach(async () => {
  registerFakeServices();
  replaceService("temporaryChat", () => chat as never);
  replaceService("searchQueryService", () => ({ cachedAgent: () => undefined }) as never);
  history = new VisitHistory(await memoryCoreDatabase());
});

/**
 * Visits are ordered by their time in milliseconds. Without a pause two of them could share one,
 * and their order would be open.
 */
const aMoment = () => new Promise((resolve) => setTimeout(resolve, 2));
const urls = async (type: "url" | "search") => (await history.newest(type, 9))?.map(({ url }) => url);

test("each address stands there once, by its last visit, and keeps its title", async () => {
  await history.updateVisit("https://a.test/", { title: "A" });
  await history.updateVisit("https://b.test/", {});
  await aMoment();
  // Two writes for one address at the same time, neither with a title: one row has to remain, and
  // it has to keep "A".
  await Promise.all([history.updateVisit("https://a.test/", {}), history.recordVisit("https://a.test/", "a.test")]);
  expect(await history.newest("url", 9)).toMatchObject([
    { url: "https://a.test/", title: "A" },
    { url: "https://b.test/" },
  ]);
});

test("what was searched for is listed as a search, a run of the agent by its question", async () => {
  await history.recordVisit("https://search.example/answers?q=two+words", "two words");
  // Addresses of answers are ignored here, so the page's own title doesn't replace the words that
  // were asked.
  await history.updateVisit("https://search.example/answers?q=two+words", { title: "two words - Search" });
  await aMoment();
  await history.recordVisit(searchAgentTaskUrl("why?", "t1"), "https://web.example/share/s?id=t1");
  // A run without a question has nothing to be listed by and isn't stored, which is why the list
  // below has three entries and not four.
  await history.recordVisit(searchAgentTaskUrl("", "t2"), "https://web.example/share/s?id=t2");
  await aMoment();
  // A whole link stands in the field here, so the words come from the address and not from what
  // was typed.
  const pasted = "https://search.example/answers?q=green+tea";
  await history.recordVisit(pasted, pasted);
  expect(await urls("search")).toEqual(["green tea", "internal://local/agent/search/v2?q=why%3F", "two words"]);
  expect(await urls("url")).toEqual([]);
});

test("a site that gives itself long addresses on and on doesn't fill the device, and hinders no other", async () => {
  // Each address takes a little over 30,000 characters of the 1,000,000 that one site may add in
  // an hour, so about 33 get in. The other site has an allowance of its own.
  for (let at = 0; at < 100; at++) await history.updateVisit(`https://a.test/${at}?${"x".repeat(30_000)}`, {});
  await history.updateVisit("https://b.test/", {});
  const visits = (await history.newest("url", 200))!;
  expect(visits.filter(({ url }) => url.startsWith("https://a.test/")).length).toBeLessThan(40);
  expect(visits.some(({ url }) => url === "https://b.test/")).toBe(true);
});

test("a temporary chat leaves no visits", async () => {
  chat.isOn = true;
  await history.updateVisit("https://a.test/", { title: "A" });
  // Switched off before reading, so the empty list shows that nothing was written.
  chat.isOn = false;
  expect(await urls("url")).toEqual([]);
});

test("words are found in upper and lower case of any alphabet, signs as they stand", async () => {
  // "1000" would be found by "100%" if the percent sign stood for any text, and "[a]*b?" consists
  // largely of signs with a meaning in GLOB patterns.
  for (const title of ["Привет, Мир", "Straße 100%", "1000", "[a]*b?", "ΑΘΗΝΑ", "İstanbul"]) {
    await history.updateVisit(`https://a.test/${title}`, { title });
  }
  const find = async (text: string) => (await history.find(text, "url", 9)).map(({ title }) => title);
  expect(await find("мир")).toEqual(["Привет, Мир"]);
  expect(await find("STRAß")).toEqual(["Straße 100%"]);
  expect(await find("100%")).toEqual(["Straße 100%"]);
  expect(await find("[A]*B?")).toEqual(["[a]*b?"]);
  expect(await find("αθη")).toEqual(["ΑΘΗΝΑ"]);
  expect(await find("istan")).toEqual(["İstanbul"]);
  // An empty text becomes the pattern `**`, which matches all six titles.
  expect(await find("")).toHaveLength(6);
});
