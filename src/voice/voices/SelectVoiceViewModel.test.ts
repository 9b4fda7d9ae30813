/*
 * Checks that the picker falls back to the standard voice when the chosen one can't be kept,
 * either because the service no longer lists it or because the browser can't store it.
 */
import { expect, test, vi } from "vitest";
import { memoryStorage, registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { KeyValueStore } from "../../foundation/storage/KeyValueStore";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { SelectVoiceViewModel } from "./SelectVoiceViewModel";

test("a chosen voice that another device has deleted gives way to the standard one", async () => {
  registerFakeServices();
  const data = { voices: [], sysVoices: [{ uid: "nova" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  await writeSetting("chatVoiceSetting", "mine");
  // The constructor starts loading by itself. The reply lacks "mine", so the model forgets it,
  // both in the setting and on the page.
  const page = new SelectVoiceViewModel("settingPage");
  await vi.waitFor(() => expect(page.selected.uid).toBe("nova"));
  expect(readSetting("chatVoiceSetting")).toBe("nova");
});

test("a voice that the browser has no room for isn't shown as chosen", async () => {
  registerFakeServices();
  const data = { voices: [], sysVoices: [{ uid: "nova" }, { uid: "echo" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  const page = new SelectVoiceViewModel("settingPage");
  const storage = memoryStorage();
  storage.setItem = () => {
    throw new Error("full");
  };
  // The full storage comes in after the model has been created, so it's the choice that fails.
  // "echo" is selected at once and withdrawn when the write is rejected, hence the wait.
  replaceService("keyValueStore", () => new KeyValueStore(storage));
  page.select({ uid: "echo", name: "Echo" });
  await vi.waitFor(() => expect(page.selected.uid).toBe("nova"));
});
