/*
 * Runs the icon store on a map in memory instead of the device's files, and checks writes that
 * overlap, unreadable files and the size limit for pictures.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { replaceService } from "../../foundation/services";
import { FaviconManager } from "./FaviconManager";

/**
 * The mock's factory is lifted above the imports, so the map it uses has to be lifted, too.
 */
const stored = vi.hoisted(() => new Map<string, File>());
vi.mock("../../platform/files", () => ({
  files: {
    read: async (path: string) => stored.get(path),
    write: async (path: string, data: Blob) => void stored.set(path, new File([data], path)),
    list: async () => [],
  },
}));

beforeEach(() => {
  stored.clear();
  // In a temporary chat `putFavicon` would store nothing.
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
});

test("icons stored at the same moment all stay, and stand in for other pages of the site", async () => {
  const icons = new FaviconManager();
  // Both pages belong to one site and so to one file. Written side by side, the later write would
  // lose the other's icon.
  await Promise.all([
    icons.putFavicon("https://www.Shop.example/cups", "https://shop.example/cup.png"),
    icons.putFavicon("https://shop.example/", "https://shop.example/home.png"),
  ]);
  expect(await icons.iconOf("https://shop.example/")).toBe("https://shop.example/home.png");
  // This page has no icon of its own, so it gets the first in the list, which is the one put
  // first.
  expect(await icons.iconOf("https://shop.example/plates")).toBe("https://shop.example/cup.png");
  expect(await icons.iconOf("https://other.example/")).toBeUndefined();
});

test("what can't be read is replaced", async () => {
  const icons = new FaviconManager();
  await icons.putFavicon("https://a.example/", "old");
  // Question marks aren't JSON: the read fails, counts as nothing known, and the next put starts a
  // new list.
  for (const path of stored.keys()) stored.set(path, new File(["?".repeat(200)], path));
  expect(await icons.iconOf("https://a.example/")).toBeUndefined();
  await icons.putFavicon("https://a.example/", "new");
  expect(await icons.iconOf("https://a.example/")).toBe("new");
});

test("a file that only a page calls its icon doesn't fill the device", async () => {
  const { pictures } = new FaviconManager();
  await pictures.putFile("film", new Blob(["x".repeat(1_000_000)]));
  await pictures.putFile("icon", new Blob(["x".repeat(1000)]));
  expect([await pictures.getFile("film"), (await pictures.getFile("icon"))?.size]).toEqual([undefined, 1000]);
});
