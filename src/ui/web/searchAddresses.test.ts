/*
 * Runs the search addresses and the address field against made-up hosts, so that every expected
 * address can be written out in full. One table feeds typed text through submitAddressInput, which
 * either completes a site's address or falls back to searchAnswersUrl. The other tests go the
 * opposite way and read a question, a run or a share link back out of an address. Look-alike hosts
 * stand among the rows, because the address checks must compare whole hosts.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { writeSetting } from "../../foundation/storage/readSetting";
import {
  isSearchAgentAddress,
  isSearchAnswersAddress,
  mapSearchShareLink,
  publicSearchLink,
  searchAnswersDisplayText,
  searchAnswersUrl,
  taskIdOf,
} from "./searchAddresses";
import { submitAddressInput } from "./submitAddressInput";

vi.mock("../../foundation/requests/hosts", () => ({
  searchHost: () => "search.example",
  searchHostUrl: () => "https://search.example",
  webBaseUrl: () => "https://web.example",
  webHost: () => "web.example",
}));

test.each([
  ["shop.test/a?b=c", "https://shop.test/a?b=c"],
  [" http://shop.test ", "http://shop.test/"],
  ["shop.test:8080/x", "https://shop.test:8080/x"],
  ["http://10.1.2.3/", "http://10.1.2.3/"],
  ["https://bücher.test?q=tea", "https://xn--bcher-kva.test/?q=tea"],
  ["10.1.2.3", "https://search.example/answers?q=10.1.2.3&platform=tessor"],
  ["two words", "https://search.example/answers?q=two+words&platform=tessor"],
  ["ftp://10.1.2.3/", "https://search.example/answers?q=ftp%3A%2F%2F10.1.2.3%2F&platform=tessor"],
  ["javascript:alert(1)", "https://search.example/answers?q=javascript%3Aalert%281%29&platform=tessor"],
])("%j opens %s", (typed, address) => {
  registerFakeServices();
  expect(submitAddressInput(typed)).toBe(address);
});

test("the long search is asked for where the user has chosen it", () => {
  registerFakeServices();
  // Not awaited: the next line already counts on the new value.
  void writeSetting("enableProSearch", true);
  expect(submitAddressInput("tea")).toBe("https://search.example/answers?q=tea&platform=tessor&pro=1");
  // The setting is read by submitAddressInput alone, so a direct call gets no "pro=1" although it
  // is still switched on.
  expect(searchAnswersUrl("tea", { id: "7" })).toBe("https://search.example/answers/7?platform=tessor&q=tea");
});

// A row with two entries uses the second both as the page's title and as the expected text. The
// third row has its title cut at the first "-" and trimmed: "Green tea - Search" gives "Green
// tea".
test.each([
  ["https://search.example/answers?q=tea", "tea"],
  ["https://search.example/answers/7/green%20tea", undefined, "green tea"],
  ["https://search.example/answers/7", "Green tea - Search", "Green tea"],
  ["https://search.example/answers", undefined],
  ["https://search.example.evil/answers?q=tea", undefined],
])("of %s the field shows what was asked", (address, title, asked = title) => {
  expect(searchAnswersDisplayText(address, title)).toBe(asked);
  expect(isSearchAnswersAddress(address)).toBe(asked !== undefined);
});

test("a share link leads to the run that it names, and back", () => {
  const link = "https://web.example/share/s?id=t1";
  // The run's address carries taskId=t1, from which publicSearchLink builds the same link again.
  const run = mapSearchShareLink(link)!;
  expect([isSearchAgentAddress(run), taskIdOf(run), publicSearchLink(run)]).toEqual([true, "t1", link]);
  expect(mapSearchShareLink("https://web.example/share/s?id=")).toBeUndefined();
  // This address begins with the whole base address, so comparing beginnings would let it through.
  // The origins differ.
  expect(mapSearchShareLink("https://web.example.evil/share/s?id=t1")).toBeUndefined();
  expect(isSearchAgentAddress("internal://elsewhere/agent/search/v2?taskId=t1")).toBe(false);
});
