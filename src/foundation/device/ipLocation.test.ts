/*
 * Runs the country lookup against a stubbed `fetch` and reads the setting back: only a 200 reply
 * with a country code that isn't empty may leave one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { readSetting } from "../storage/readSetting";
import { updateIpLocation } from "./ipLocation";

vi.mock("../startRecord", () => ({ startRecord: () => ({ ipLocationAddress: "/country" }) }));

// A new store for each case, so that "DE" from the first can't stand where the others expect
// nothing.
beforeEach(() => void registerFakeServices());

test.each([
  ["a country", '{"countryCode":"DE"}', 200, "DE"],
  ["no country", '{"countryCode":""}', 200, undefined],
  ["a web page", "<html>", 200, undefined],
  ["an error", '{"countryCode":"DE"}', 500, undefined],
])("%s as the answer", async (_case, body, status, known) => {
  vi.stubGlobal("fetch", async () => new Response(body, { status }));
  await updateIpLocation();
  expect(readSetting("currentIPLocation")).toBe(known);
});
