/*
 * Runs the real recorder and its sound buffer with a fake microphone and detector. Their
 * constructors leave the callbacks in `hear` and `decide`, so a test sets when sound and verdicts
 * arrive; both work only once a recorder exists.
 */
import { expect, test, vi } from "vitest";
import { PhraseRecorder } from "./PhraseRecorder";
import type { SpeechDecision } from "./SileroVad";

const rate = 16_000;
let hear: (chunk: Int16Array) => void;
let decide: (decision: SpeechDecision) => void;

vi.mock("./Microphone", () => ({
  Microphone: class {
    constructor({ onChunk }: { onChunk: typeof hear }) {
      hear = onChunk;
    }
    close() {}
  },
}));
vi.mock("./SileroVad", () => ({
  SileroVad: class {
    constructor(_silence: number, onDecision: typeof decide) {
      decide = onDecision;
    }
    hear() {}
    async settle() {}
    release() {}
  },
}));

/** Records a sound in which each second has its own number as samples. Returns for each phrase the seconds in it. */
async function phrasesOf(record: (second: (mayBeSpeech: boolean | "late") => void) => void): Promise<number[][]> {
  const phrases: number[][] = [];
  // Second 3 consists of samples of 1500, which give 3 again. From second 1 on, the samples are
  // above the recorder's `audible` of 300.
  const onPhrase = (sound: Int16Array) => phrases.push([...new Set(sound)].map((sample) => sample / 500));
  const recorder = new PhraseRecorder({ onPhrase, onSound: () => {}, onLost: () => {} });
  let seconds = 0;
  record((mayBeSpeech) => {
    hear(new Int16Array(rate).fill(seconds++ * 500));
    if (mayBeSpeech !== "late") decide({ isSpeaking: undefined, mayBeSpeech, at: seconds * rate });
  });
  await recorder.finish();
  return phrases;
}

// Speech is last noticed at 4 s, and the verdict at 5 s exceeds the pause of half a second, so
// seconds 1 to 4 go out. The word noticed at 8 s starts at 6 s.
test("a phrase begins a second before its first word and ends at the pause, and the rest comes at the end", async () => {
  const phrases = await phrasesOf((second) => {
    for (const mayBeSpeech of [false, false, true, true, false, false, false, true]) second(mayBeSpeech);
  });
  expect(phrases).toEqual([
    [1, 2, 3, 4],
    [6, 7],
  ]);
});

// At 51 s the sound exceeds 50 s and is cut. Verdicts for 3 s and 5 s lie before the new start and
// are skipped.
test("what no detector judges comes in long pieces, and a late decision brings nothing twice", async () => {
  const phrases = await phrasesOf((second) => {
    for (let count = 0; count < 52; count++) second("late");
    decide({ isSpeaking: true, mayBeSpeech: true, at: 3 * rate });
    decide({ isSpeaking: false, mayBeSpeech: false, at: 5 * rate });
  });
  expect(phrases.map((seconds) => [seconds[0], seconds.at(-1)])).toEqual([
    [0, 50],
    [51, 51],
  ]);
});
