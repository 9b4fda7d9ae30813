/*
 * Runs whole translator turns against a fake upload, a fake recorder and a fake stream of lines,
 * so that the outcome depends on just three inputs: `turn.voice`, `turn.opening` and `lines`. A
 * test sets these before it starts a turn, and then compares the state that the turn leaves
 * behind. The cases cover how lines become text, how a turn fails, and how a replaced or stopped
 * turn is kept from reporting.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import type { StreamEvent, StreamingApiClient } from "../../foundation/requests/StreamingApiClient";
import { replaceService } from "../../foundation/services";
import type {} from "../register";
import { currentPair } from "./languages";
import type { TranslatorResponse } from "./TranslatorResponse";
import { VoiceTranslator } from "./VoiceTranslator";

/**
 * Hoisted, because vitest moves the `vi.mock` calls above the imports, and their factories refer
 * to this object.
 */
const turn = vi.hoisted(() => ({ voice: Promise.resolve(new Blob(["voice"])), opening: Promise.resolve() }));
vi.mock("./SoundUpload", () => ({
  SoundUpload: class {
    /**
     * Read when the session creates its upload, so a new `turn.voice` affects the next turn and
     * not a running one.
     */
    voice = turn.voice;
    end() {}
  },
}));
vi.mock("./StreamSpeechRecorder", () => ({
  StreamSpeechRecorder: class {
    open = () => turn.opening;
    stop() {}
  },
}));

let lines: readonly unknown[];
beforeEach(() => {
  registerFakeServices();
  turn.voice = Promise.resolve(new Blob(["voice"]));
  turn.opening = Promise.resolve();
  const streamRequest = (_path: string, _body: object, read: (json: unknown) => TranslatorResponse) => ({
    cancel() {},
    async *[Symbol.asyncIterator](): AsyncGenerator<StreamEvent<TranslatorResponse>> {
      // `lines` is read when the iteration begins, which is after the recorder has opened.
      for (const line of lines) yield { item: read(line) };
    },
  });
  replaceService("streamingApiClient", () => ({ streamRequest }) as unknown as StreamingApiClient);
});

const line = (type: string, content = "", finished?: boolean) => ({ text: { type, content }, finished });
/**
 * The second text replaces the first, and the two empty lines keep it, so the transcription ends
 * as "Good day". After `origin_complete`, a text line counts as translation.
 */
const spoken = [line("text", "Good"), line("text", "Good day"), line("text"), line("origin_complete")];

async function translate() {
  const translator = new VoiceTranslator();
  translator.start(currentPair());
  await vi.waitFor(() => expect(translator.isTranslating).toBe(false));
  // The voice is reduced to whether there is one, so that the cases can compare plain values.
  const { languages: _, voice, ...state } = translator.state.value;
  return { ...state, hasVoice: voice !== undefined };
}

// The second case ends at its `finished` line, so the "!" after it is never added. The third runs
// out of lines without `translate_complete` and fails, but keeps "Guten ". The fourth fails at the
// error line, before "Tag" is read.
test.each([
  ["in pieces", [...spoken, line("text", "Guten "), line("translate_complete", "Tag")], "translated", "Guten Tag"],
  [
    "as texts that hold objects",
    [...spoken, { text: JSON.stringify(line("text", "Guten Tag").text), finished: true }, line("text", "!")],
    "translated",
    "Guten Tag",
  ],
  ["broken off, though its voice is there", [...spoken, line("text", "Guten ")], "error", "Guten "],
  ["refused", [...spoken, line("error", "too busy"), line("translate_complete", "Tag")], "error", ""],
])("a translation that comes %s", async (_case, received, status, translation) => {
  lines = received;
  expect(await translate()).toMatchObject({ status, transcription: "Good day", translation });
});

test("a missing voice is none, a refused one is an error, and so is a missing microphone", async () => {
  lines = [...spoken, line("translate_complete", "Guten Tag")];
  turn.voice = Promise.resolve(new Blob());
  expect(await translate()).toMatchObject({ status: "translated", translation: "Guten Tag", hasVoice: false });
  turn.voice = Promise.reject(new Error("refused"));
  expect(await translate()).toMatchObject({ status: "error" });
  turn.opening = Promise.reject(new Error("no microphone"));
  expect(await translate()).toMatchObject({ status: "error", isRecordingError: true });
});

// The first turn has its words but still waits for its voice, so it's running when `restart`
// replaces it. The languages are swapped because `restart` ignores an unchanged pair. Both voices
// arrive after the stop, and `toBe` compares the state object itself, so even an equal state set
// again would fail the test.
test("a turn that was replaced or stopped changes nothing any more", async () => {
  lines = [...spoken, line("translate_complete", "Guten Tag")];
  const arrivals: ((voice: Blob) => void)[] = [];
  const lateVoice = () => new Promise<Blob>((resolve) => arrivals.push(resolve));
  const { source, target } = currentPair();
  const translator = new VoiceTranslator();
  turn.voice = lateVoice();
  translator.start({ source, target });
  await vi.waitFor(() => expect(translator.state.value.translation).toBe("Guten Tag"));

  lines = [line("text", "Hi")];
  turn.voice = lateVoice();
  translator.restart({ source: target, target: source });
  expect(translator.state.value).toMatchObject({ status: "listening", translation: "" });
  translator.stop();
  const stopped = translator.state.value;
  for (const arrive of arrivals) arrive(new Blob(["late"]));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(translator.state.value).toBe(stopped);
  expect(stopped.status).toBe("idle");
});
