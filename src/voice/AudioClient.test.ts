/*
 * Checks what the client does when the service refuses the chosen voice, with fakes in place of
 * the service and the cache. The fake service returns the request's body as the speech, so a test
 * can read from the "sound" which voice was asked for.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { ApiCodeException } from "../foundation/requests/ApiClient";
import { replaceService } from "../foundation/services";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { AudioClient } from "./AudioClient";

test("a text is read in the standard voice while the chosen one is refused, from then on if another device has deleted it", async () => {
  registerFakeServices();
  const requestFile = async (_path: string, body: Blob) => {
    // The error carries the service's code as its cause, as a refusal. Without a refusal in it the
    // client would pass the error on and not try the standard voice.
    if ((await body.text()).includes("mine"))
      throw new Error("refused", { cause: new ApiCodeException(400, "No voice") });
    return body;
  };
  replaceService("streamingApiClient", () => ({ requestFile }) as never);
  // The fake answers with this same object each time, so changing `voices` later changes what the
  // service lists.
  const data = { voices: [{ uid: "mine" }], sysVoices: [{ uid: "nova" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  await writeSetting("chatVoiceSetting", "mine");
  const read = () => new AudioClient().transformText2Audio("Hello", "mine", new AbortController().signal);
  const speech = await read();
  expect(JSON.parse(await speech.text())).toMatchObject({ input: "Hello", voice: "nova" });
  // The voice is still listed, so the refusal alone doesn't change the setting.
  expect(readSetting("chatVoiceSetting")).toBe("mine");
  data.voices = [];
  await read();
  // The client doesn't wait for the setting to change, so the test has to.
  await vi.waitFor(() => expect(readSetting("chatVoiceSetting")).toBe("nova"));
});

test("a voice that was refused for a moment reads the same text again", async () => {
  registerFakeServices();
  const kept = new Map<string, Blob>();
  const getFile = async (key: string) => kept.get(key);
  const putFile = async (key: string, speech: Blob) => kept.set(key, speech);
  replaceService("speechCache", () => ({ getFile, putFile }) as never);
  const requestFile = vi.fn(async (_path: string, body: Blob) => body);
  // Only the first request fails; later ones get their body back.
  requestFile.mockRejectedValueOnce(new Error("refused", { cause: new ApiCodeException(30001, "Too many") }));
  replaceService("streamingApiClient", () => ({ requestFile }) as never);
  const data = { voices: [{ uid: "mine" }], sysVoices: [{ uid: "nova" }] };
  replaceService("apiClient", () => ({ executeRequest: async () => ({ code: 0, msg: "", data }) }) as never);
  const voices: string[] = [];
  for (let time = 0; time < 3; time++) {
    const { signal } = new AbortController();
    const speech = await new AudioClient().transformText2AudioWithCache("1 mine Hello", "Hello", "mine", signal);
    voices.push(JSON.parse(await speech.text()).voice);
  }
  // The first round asks for "mine", is refused and gets "nova", which isn't kept. The second asks
  // for "mine" again and keeps it. The third comes from the cache: 2 + 1 + 0 = 3 requests.
  expect([voices, requestFile.mock.calls.length]).toEqual([["nova", "mine", "mine"], 3]);
});
