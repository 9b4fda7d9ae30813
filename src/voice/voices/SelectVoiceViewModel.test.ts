import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { SelectVoiceViewModel } from "./SelectVoiceViewModel";

test("a chosen voice that another device has deleted gives way to the standard one", async () => {
  registerFakeServices();
  const data = { voices: [], sysVoices: [{ uid: "nova" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  await writeSetting("chatVoiceSetting", "mine");
  const page = new SelectVoiceViewModel("settingPage");
  await vi.waitFor(() => expect(page.selected.uid).toBe("nova"));
  expect(readSetting("chatVoiceSetting")).toBe("nova");
});
