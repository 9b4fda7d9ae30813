/*
 * Runs the favourites against a database in memory, with fake services and a fixed colour in place
 * of one drawn from an icon. Expectations on the list are polled, because it follows the database
 * a little after a write. Making a second `Bookmarks` on the same database plays a restart of the
 * app.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import { registerFakeServices } from "../../foundation/fakeServices";
import { writeSetting } from "../../foundation/storage/readSetting";
import { Bookmarks } from "./Bookmarks";

vi.mock("./tintOf", () => ({ tintOf: async () => 0xff112233 }));
vi.mock("../../foundation/requests/hosts", () => ({ webBaseUrl: () => "https://web.example" }));

let database: Awaited<ReturnType<typeof memoryCoreDatabase>>;
beforeEach(async () => {
  registerFakeServices();
  database = await memoryCoreDatabase();
});

async function started() {
  const bookmarks = new Bookmarks(database);
  await expect.poll(() => bookmarks.list.value?.length).toBeDefined();
  return bookmarks;
}
const titles = (bookmarks: Bookmarks) => bookmarks.list.value?.map(({ title }) => title).join(" ");

test("a new account begins with four, once, also when the app was closed before that was noted", async () => {
  const first = await started();
  await expect.poll(() => titles(first)).toBe("YouTube Medium Wikipedia NYT");
  await expect.poll(() => first.list.value?.[0]?.paletteColor).toBe(0xff112233);
  // Puts back the state in which the four were stored but the setting was not yet written.
  await writeSetting("initBookmark", false);
  const again = await started();
  await expect.poll(() => titles(again)).toBe("YouTube Medium Wikipedia NYT");
  // With the setting written, the next start must not bring the removed one back.
  await again.remove(again.list.value![0]!.id);
  const later = await started();
  await expect.poll(() => titles(later)).toBe("Medium Wikipedia NYT");
});

test("quick taps leave one favourite or none, and each change stays with its favourite", async () => {
  await writeSetting("initBookmark", true);
  const bookmarks = await started();
  const page = { url: "https://a.test/", title: "A" };
  // Added, removed, added: an odd number of taps leaves the page in.
  await Promise.all([bookmarks.toggle(page), bookmarks.toggle(page), bookmarks.toggle(page)]);
  await expect.poll(() => titles(bookmarks)).toBe("A");
  expect(bookmarks.isBookmarked("https://a.test/")).toBe(true);

  await bookmarks.add({ url: "https://b.test/", title: "B" });
  await bookmarks.add({ url: "https://c.test/", title: "C" });
  await expect.poll(() => titles(bookmarks)).toBe("A B C");
  const [, b, c] = bookmarks.list.value!;
  // The orders are 1, 2, 3 for A, B, C. Pinning C gives it 0, then pinning B gives it -1, hence B
  // C A.
  await bookmarks.pinToTop(c!.id);
  await bookmarks.pinToTop(b!.id);
  await expect.poll(() => titles(bookmarks)).toBe("B C A");
  await bookmarks.change(c!.id, { url: "https://d.test/", title: "D" });
  await expect.poll(() => titles(bookmarks)).toBe("B D A");
  // A's own row goes, and the changed row keeps its order 0, behind B.
  await bookmarks.change(c!.id, { url: "https://a.test/", title: "A too" });
  await expect.poll(() => titles(bookmarks)).toBe("B A too");
});
