/*
 * Checks how a browser language becomes a code that the service speaks while no choice is stored.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../fakeServices";
import { services } from "../services";
import { clientLocale } from "./clientLocale";

test.each([
  ["de-AT", "de"],
  ["es-419", "es_419"],
  ["zh", "en"],
  ["zh-Hant-TW", "zh_TW"],
  ["yue-MO", "zh_HK"],
  ["in-ID", "id"],
  ["sw", "en"],
])("a browser in %s asks the service for %s, which isn't taken for a choice", async (language, expected) => {
  registerFakeServices();
  // The fake services store "en" as the chosen language, which would win over the browser's in
  // each case.
  await services.keyValueStore.removeKey("locale", false);
  vi.stubGlobal("navigator", { language });
  expect(clientLocale()).toBe(expected);
  expect(services.keyValueStore.readString("locale", false)).toBeUndefined();
});
