import { expect, test } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { ApiCodeException } from "../foundation/requests/ApiClient";
import { replaceService } from "../foundation/services";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { AudioClient } from "./AudioClient";

test("a text is read in the standard voice once another device has deleted the chosen one", async () => {
  registerFakeServices();
  const requestFile = async (_path: string, body: Blob) => {
    if ((await body.text()).includes("mine"))
      throw new Error("refused", { cause: new ApiCodeException(400, "No voice") });
    return body;
  };
  replaceService("streamingApiClient", () => ({ requestFile }) as never);
  await writeSetting("chatVoiceSetting", "mine");
  const speech = await new AudioClient().transformText2Audio("Hello", "mine", new AbortController().signal);
  expect(JSON.parse(await speech.text())).toMatchObject({ input: "Hello", voice: "nova" });
  expect(readSetting("chatVoiceSetting")).toBe("nova");
});
