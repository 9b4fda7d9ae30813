import { expect } from "@playwright/test";
import { test } from "../sources";
import { FakeMicrophone } from "./FakeMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions });

test("a turn ends two seconds after the last word, and keeps five seconds before the first one", async ({ page }) => {
  await microphone.say(8, "Could you tell me how the weather will be tomorrow?", 4);
  await page.goto("/empty");
  const turn = await page.evaluate(async () => {
    const path = "/src/voice/recording/SpeechRecorder.ts";
    const { SpeechRecorder } = (await import(path)) as typeof import("../../src/voice/recording/SpeechRecorder");
    const recorder = new SpeechRecorder();
    const states: boolean[] = [];
    recorder.isSpeaking.subscribe((isSpeaking) => states.push(isSpeaking));
    const wav = await (await recorder.record()).arrayBuffer();
    const samples = new Int16Array(wav.slice(44));
    const [first, last] = [samples.findIndex((each) => each > 600), samples.findLastIndex((each) => each > 600)];
    return { states, before: first / 16_000, after: (samples.length - last) / 16_000 };
  });
  expect(turn.states).toEqual([true, false]);
  expect(turn.before).toBeGreaterThan(4.5);
  expect(turn.before).toBeLessThan(6.1);
  expect(turn.after).toBeGreaterThan(1.9);
  expect(turn.after).toBeLessThan(3);
});
