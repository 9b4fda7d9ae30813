import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { ApiCodeException } from "../foundation/requests/ApiClient";
import { replaceService } from "../foundation/services";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { AudioClient } from "./AudioClient";

test("a text is read in the standard voice while the chosen one is refused, from then on if another device has deleted it", async () => {
  registerFakeServices();
  const requestFile = async (_path: string, body: Blob) => {
    if ((await body.text()).includes("mine"))
      throw new Error("refused", { cause: new ApiCodeException(400, "No voice") });
    return body;
  };
  replaceService("streamingApiClient", () => ({ requestFile }) as never);
  const data = { voices: [{ uid: "mine" }], sysVoices: [{ uid: "nova" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  await writeSetting("chatVoiceSetting", "mine");
  const read = () => new AudioClient().transformText2Audio("Hello", "mine", new AbortController().signal);
  const speech = await read();
  expect(JSON.parse(await speech.text())).toMatchObject({ input: "Hello", voice: "nova" });
  expect(readSetting("chatVoiceSetting")).toBe("mine");
  data.voices = [];
  await read();
  await vi.waitFor(() => expect(readSetting("chatVoiceSetting")).toBe("nova"));
});
