/*
 * Checks speech in both directions: what speak makes is measured by its length in seconds, and
 * recordings built from the same samples are posted to a started service, whose streamed lines are
 * then read. One service and one signed-in client serve the whole run.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { toWav } from "../../src/voice/recording/toWav";
import { type RunningService, startService } from "../startService";
import { itemsIn, TestClient } from "../testClient";
import { SpeechScript } from "./SpeechScript";
import { speak } from "./speak";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

async function recognise(recording: Uint8Array<ArrayBuffer>, language = "en"): Promise<string> {
  const headers = {
    "content-type": "application/octet-stream",
    encoding: "LINEAR16",
    sample_rate_hertz: "16000",
    language,
    target_language: language,
  };
  return (await client.fetch("/api/audio/streamrecognize", { method: "POST", body: recording, headers })).text();
}

test("each voice reads every script, but not Markdown's signs", async () => {
  const seconds = async (text: string, voice?: string) => (await speak(text, voice)).length / 16_000;
  const question = "Could you tell me how the weather will be?";
  const lengths = await Promise.all(
    ["nova", "alloy", "echo", "fable", "onyx", "shimmer"].map((uid) => seconds(question, uid)),
  );
  expect(new Set(lengths).size).toBe(6);
  // The signs may add pauses, since many become spaces, but spelling them out would take far more
  // than half as long again.
  expect(await seconds("**Could** you `tell` me how\n\n---\n\n| the | weather | will be?")).toBeLessThan(
    lengths[0]! * 1.5,
  );
  // Cyrillic is hummed: 0.45 s and 0.35 s for words of six and four letters, 0.08 s after each and
  // 0.1 s at the end make 1.06 s.
  expect(await seconds("Доброе утро")).toBeGreaterThan(0.8);
  expect((await speak(question, "nova", 24_000)).length / 24_000).toBeCloseTo(lengths[0]!, 1);
});

test("a recording is recognised by its sound, and a silent or foreign one isn't", async () => {
  const samples = await speak("Good morning. Could you tell me how the weather will be tomorrow?");
  const heard = itemsIn(await recognise(toWav(samples.slice(0, 16_000), 16_000), "de"));
  expect(heard.at(-1)).toEqual({ finished: true });
  expect(heard.at(-2)?.text).toMatch(/^Guten Morgen, können Sie.*\?$/); // no half sentence

  // Queued before the silent recording on purpose: silence mustn't use it up, so the next loud
  // recording still gets it.
  service.control.of(SpeechScript).hearNext("What I say");
  expect(itemsIn(await recognise(toWav(new Int16Array(16_000), 16_000)))).toEqual([{ finished: true }]);
  expect(itemsIn(await recognise(toWav(samples, 16_000))).at(-2)?.text).toBe("What I say");
  // The rate in the WAV itself is wrong here, while the headers still claim 16,000 Hz.
  expect(JSON.parse(await recognise(toWav(samples, 24_000)))).toMatchObject({ code: 400 });
});
