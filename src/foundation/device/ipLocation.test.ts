import { beforeEach, expect, test, vi } from "vitest";
import { registerService } from "../services";
import { updateIpLocation } from "./ipLocation";

vi.mock("../startRecord", () => ({ startRecord: () => ({ ipLocationAddress: "/country" }) }));

const writeConfigValue = vi.fn();
beforeEach(() => {
  writeConfigValue.mockClear();
  registerService("configManager", () => ({ writeConfigValue }) as never);
});

test.each([
  ["a country", '{"countryCode":"DE"}', 200, [["currentIPLocation", "DE"]]],
  ["no country", '{"countryCode":""}', 200, []],
  ["a web page", "<html>", 200, []],
  ["an error", '{"countryCode":"DE"}', 500, []],
])("%s as the answer", async (_case, body, status, written) => {
  vi.stubGlobal("fetch", async () => new Response(body, { status }));
  await updateIpLocation();
  expect(writeConfigValue.mock.calls).toEqual(written);
});
