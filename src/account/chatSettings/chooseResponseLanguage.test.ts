/*
 * Checks that quick choices of a response language are sent one by one and sorted correctly
 * afterwards. Fakes stand in for the account manager and the API client; the former keeps the
 * list, the latter records what it is sent.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { readSetting } from "../../foundation/storage/readSetting";
import type { UserInfo } from "../UserInfo";
import { chooseResponseLanguage } from "./chooseResponseLanguage";
import { orderResponseLanguages } from "./orderResponseLanguages";

test("languages chosen in a row reach the service in their order, the latest first, and stand on top", async () => {
  registerFakeServices();
  const accountManager = {
    userInfo: { languagePreferences: ["German", "Klingon", "English"] } as unknown as UserInfo,
    // Changes the user in place, so the choice of Thai already finds English at the front.
    changeUserInfo: (changes: Partial<UserInfo>) => Object.assign(accountManager.userInfo, changes),
  };
  replaceService("accountManager", () => accountManager as never);
  const sent: unknown[] = [];
  const executeRequest = async (_method: string, _path: string, { parameters }: { parameters: object }) => {
    await Promise.resolve();
    sent.push(...Object.values(parameters));
    return { data: undefined, code: 0, msg: "" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // Not awaited, so that the three calls overlap. "auto" changes the setting but sends nothing,
  // hence two lists for three choices.
  for (const name of ["English", "Thai", "auto"]) chooseResponseLanguage(name);
  await vi.waitFor(() => expect(sent).toHaveLength(2));
  expect(sent).toEqual([
    ["English", "German", "Klingon"],
    ["Thai", "English", "German", "Klingon"],
  ]);
  expect(readSetting("currentRespondLanguage")).toBe("auto");
  // Klingon is dropped as unknown and the chosen languages aren't repeated further down, so the
  // length is that of the table.
  const order = orderResponseLanguages(accountManager.userInfo);
  expect([order.slice(0, 5), order.length]).toEqual([["auto", "Thai", "English", "German", "Indonesian"], 39]);
});
