/*
 * Checks that loading a site's icon recovers from two failures: a request without a network, and
 * an account change while a request is still under way. The faked services know no icon and keep
 * no files, so every look has to go through the stubbed fetch. The tests share the module's
 * caches, which is why each asks for a site of its own.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { enterAccount } from "../../foundation/account";
import { replaceService } from "../../foundation/services";
import { knownSiteIcon, loadSiteIcon } from "./siteIcons";

vi.mock("../../foundation/startRecord", () => ({ startRecord: () => ({ siteIconAddress: "https://icons.example" }) }));

beforeEach(() => {
  const pictures = { getFile: async () => undefined, putFile: async () => {} };
  replaceService("faviconManager", () => ({ iconOf: async () => undefined, pictures }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  vi.stubGlobal("location", { origin: "https://app.example" });
});

test("an icon that couldn't be had without a network comes with the next look", async () => {
  // Only the first request fails. Each later one gets a fresh Response, because a body can be read
  // only once.
  vi.stubGlobal("fetch", vi.fn(async () => new Response("icon")).mockRejectedValueOnce(new TypeError("offline")));
  expect(await loadSiteIcon("b.example")).toBeUndefined();
  expect((await loadSiteIcon("b.example"))?.address).toMatch(/^blob:/);
});

test("an icon that still loads when the account changes isn't missing for the next one", async () => {
  let fail = () => {};
  const late = new Promise<Response>((_, reject) => {
    fail = () => reject(new Error("cut off"));
  });
  vi.stubGlobal("fetch", vi.fn(async () => new Response("icon")).mockReturnValueOnce(late));
  const asked = loadSiteIcon("a.example");
  // The request starts only after several awaits, so without this wait the account could change
  // before there is anything to cut off.
  await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
  await enterAccount("u2");
  fail();
  expect(await asked).toBeUndefined();
  expect((await loadSiteIcon("a.example"))?.address).toMatch(/^blob:/);
  expect(knownSiteIcon("a.example")?.address).toMatch(/^blob:/);
});
