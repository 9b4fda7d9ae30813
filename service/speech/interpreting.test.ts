/*
 * Tests interpreting against a running service, with one request that uploads the sound and
 * another that reads the progress of the same task. The two meet by their task uid, so each
 * recording draws a fresh one. The tests share one service, and its count of recognised recordings
 * decides which sentence is heard, so their order matters.
 */
import { request } from "node:http";
import { buffer } from "node:stream/consumers";
import { setTimeout as wait } from "node:timers/promises";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type RunningService, startService } from "../startService";
import { TestClient } from "../testClient";
import { SpeechScript } from "./SpeechScript";
import { speak } from "./speak";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

const rightHeaders = {
  "content-type": "application/octet-stream",
  language: "en",
  target_language: "de",
  encoding: "LINEAR16",
  sample_rate_hertz: "16000",
};

/** Sends the sound in two halves with a pause between. */
async function interpret(sound: Uint8Array, taskUid: string, headers: object = {}) {
  const path = `${service.url}/api/audio_translate/create_stream_task`;
  const all = { ...rightHeaders, task_uid: taskUid, cookie: client.cookie, ...headers };
  // No length is given, so Node sends the body in chunks, as the service demands.
  const upload = request(path, { method: "POST", headers: all });
  const answer = new Promise<{ type: unknown; body: Buffer }>((resolve, reject) => {
    upload.on("error", reject);
    upload.on("response", async (response) =>
      resolve({ type: response.headers["content-type"], body: await buffer(response) }),
    );
  });
  // Dividing by 4 and doubling keeps the cut even, so no 16-bit sample is torn: 6401 bytes are cut
  // at 3200.
  const middle = Math.floor(sound.length / 4) * 2;
  upload.write(sound.subarray(0, middle));
  await wait(50);
  upload.end(sound.subarray(middle));
  return answer;
}

/**
 * Takes the whole underlying buffer, so the samples must fill it from its start to its end.
 */
const bytesOf = ({ buffer }: Int16Array) => new Uint8Array(buffer);

async function progressOf(taskUid: string) {
  const lines = (await (await client.post("/audio_translate/get_task", { task_uid: taskUid })).text()).trim();
  return lines.split("\n").map((line) => {
    // The service sends `text` now as an object and now as JSON within the JSON, and both must
    // read the same.
    const { text, finished } = JSON.parse(line);
    return { ...(typeof text === "string" ? JSON.parse(text) : text), finished };
  });
}

test("words grow while the sound comes, and the same sentence is spoken in the other language", async () => {
  const sound = bytesOf(await speak("Could you tell me how the weather will be tomorrow?"));
  // The reader comes 50 ms before the sound in the first round and about 100 ms after its start in
  // the second. The rounds are also recordings 0 and 1, hence the two different sentences below.
  for (const isProgressFirst of [true, false]) {
    const taskUid = `task:${crypto.randomUUID()}`;
    const early = isProgressFirst ? progressOf(taskUid) : undefined;
    if (early) await wait(50);
    const sending = interpret(sound, taskUid);
    const [progress, voice] = await Promise.all([early ?? wait(100).then(() => progressOf(taskUid)), sending]);
    // Everything up to "origin_complete" is in the speaker's language, and what follows is the
    // translation.
    const end = progress.findIndex(({ type }) => type === "origin_complete");
    const [words, translation] = [progress.slice(0, end + 1), progress.slice(end + 1)].map((part) =>
      part.map(({ content }) => content as string),
    ) as [string[], string[]];
    expect(words.length).toBeGreaterThan(2);
    expect(words.at(-1)!.startsWith(words[0]!)).toBe(true);
    expect(translation.join("")).toMatch(isProgressFirst ? /^Guten Morgen.*\?$/ : /^Wir suchen.*\.$/);
    expect(progress.at(-1)).toMatchObject({ type: "translate_complete", finished: true });
    expect(voice.type).toBe("audio/wav");
    // One second of 16-bit sound at 16 kHz has 32,000 bytes.
    expect(voice.body.length).toBeGreaterThan(32_000);
  }
});

test("silence has neither words nor a voice, and tests can name both texts", async () => {
  service.control.of(SpeechScript).hearNext("One two three", { translation: "Eins zwei drei" });
  const contents = async (sound: Uint8Array) => {
    const taskUid = `task:${crypto.randomUUID()}`;
    const [progress, { body }] = await Promise.all([progressOf(taskUid), interpret(sound, taskUid)]);
    return [progress.findLast(({ type }) => type === "origin_complete").content, progress.at(-1).content, body.length];
  };
  // Two seconds of zeros. They must leave the scripted text untouched, since the next recording is
  // to take it.
  expect(await contents(new Uint8Array(64_000))).toEqual(["", "", 0]);
  // The last line carries only the second half of the translation: "Eins zwei drei" has 14
  // characters, and from the 7th on "ei drei" is left.
  expect((await contents(bytesOf(await speak("One two three four")))).slice(0, 2)).toEqual([
    "One two three",
    "ei drei",
  ]);
});

test.each([
  ["a wrong rate", { sample_rate_hertz: "44100" }, 6400],
  ["one language", { target_language: "en" }, 6400],
  ["a known length", { "content-length": "6400" }, 6400],
  ["half a sample", {}, 6401],
])("%s is refused", async (_case, headers, length) => {
  // Refusals come as JSON in the body, even though a good answer would be a WAV file.
  const { body } = await interpret(new Uint8Array(length), `task:${crypto.randomUUID()}`, headers);
  expect(JSON.parse(String(body))).toMatchObject({ code: 400 });
});
