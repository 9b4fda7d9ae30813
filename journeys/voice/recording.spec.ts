/*
 * Runs the recorder, the microphone and the player straight from their modules on an empty page,
 * without the chat around them. The first test measures the silence around the words in the
 * recorded samples, the second checks that closed audio contexts can be collected. What
 * page.evaluate runs lives in the browser, so only plain values come back to the expectations.
 */
import { expect } from "@playwright/test";
import { test } from "../sources";
import { FakeMicrophone } from "./FakeMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions });

test("a turn ends two seconds after the last word, and keeps five seconds before the first one", async ({ page }) => {
  // Eight seconds of silence come first, more than the recorder keeps, so the bounds below show
  // that the beginning is cut.
  await microphone.say(8, "Could you tell me how the weather will be tomorrow?", 4);
  await page.goto("/empty");
  const turn = await page.evaluate(async () => {
    const path = "/src/voice/recording/SpeechRecorder.ts";
    const { SpeechRecorder } = (await import(path)) as typeof import("../../src/voice/recording/SpeechRecorder");
    const recorder = new SpeechRecorder();
    const states: boolean[] = [];
    recorder.isSpeaking.subscribe((isSpeaking) => states.push(isSpeaking));
    const wav = await (await recorder.record()).arrayBuffer();
    // The samples of 16 bits begin after the WAV header of 44 bytes.
    const samples = new Int16Array(wav.slice(44));
    // Samples up to 600 count as silence. With 16,000 samples a second, a first loud one at 80,000
    // means 5 s before the word.
    const [first, last] = [samples.findIndex((each) => each > 600), samples.findLastIndex((each) => each > 600)];
    return { states, before: first / 16_000, after: (samples.length - last) / 16_000 };
  });
  expect(turn.states).toEqual([true, false]);
  expect(turn.before).toBeGreaterThan(4.5);
  expect(turn.before).toBeLessThan(6.1);
  expect(turn.after).toBeGreaterThan(1.9);
  expect(turn.after).toBeLessThan(3);
});

test("once a talk is over, none of its sound stays in the memory", async ({ page }) => {
  await microphone.say(60);
  await page.goto("/empty");
  await page.evaluate(async () => {
    const paths = ["/src/voice/recording/Microphone.ts", "/src/voice/realtime/SpeechStreamPlayer.ts"] as const;
    const { Microphone } = (await import(paths[0])) as typeof import("../../src/voice/recording/Microphone");
    const { SpeechStreamPlayer } = (await import(
      paths[1]
    )) as typeof import("../../src/voice/realtime/SpeechStreamPlayer");
    // Weak references, or this list itself would keep the contexts in memory.
    const contexts: WeakRef<AudioContext>[] = [];
    const Context = AudioContext;
    // Put in place before the player and the microphone are made, so that the contexts of both are
    // noted.
    globalThis.AudioContext = class extends Context {
      constructor(options?: AudioContextOptions) {
        super(options);
        contexts.push(new WeakRef(this));
      }
    };
    Object.assign(globalThis, { contexts });
    // A function of its own, so that player and microphone are out of reach once it returns.
    const talk = async () => {
      const player = new SpeechStreamPlayer(24_000);
      const microphone = new Microphone({ onLost() {}, onChunk() {} });
      await microphone.open({ sampleRate: 16_000 });
      player.resume();
      player.play(new Int16Array(24_000));
      await new Promise<void>((resolve) => player.isSounding.subscribe(() => resolve()));
      microphone.close();
      player.close();
    };
    await talk();
  });
  const left = async () => {
    await page.requestGC();
    return page.evaluate(() => {
      const { contexts } = globalThis as unknown as { contexts: WeakRef<AudioContext>[] };
      return contexts.map((context) => context.deref()?.state);
    });
  };
  // Two contexts were made, one by each side, and undefined means collected. One that is merely
  // closed would still give its state. The poll asks for a collection each time, as one may not be
  // enough.
  await expect.poll(left).toEqual([undefined, undefined]);
});
