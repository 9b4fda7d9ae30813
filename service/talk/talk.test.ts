/*
 * Tests live talks from outside, over real websockets. One service on a free port and one
 * signed-in client are shared by all tests here, so what `service.control` has recorded adds up
 * from test to test. `talk` sends its messages once the session exists and settles with one string
 * to compare.
 */
import { afterAll, expect, test } from "vitest";
import { WebSocket } from "ws";
import { startService } from "../startService";
import { TestClient } from "../testClient";

const service = await startService({ port: 0 });
const client = await new TestClient(service).signIn();
afterAll(() => service.close());

/**
 * 1024 equal samples of 16 bits, which are 2048 bytes before base64. Zero is silence, and a larger
 * number is louder.
 */
const sound = (sample: number) => Buffer.from(new Int16Array(1024).fill(sample).buffer).toString("base64");
const init = (number: number, scene: string) => ({
  event_id: `eve_${number}`,
  type: "custom.session.init",
  scene_id: scene,
  conversion_id: null,
  last_message_id: null,
  locale: "English",
});
const append = (number: number, sample: number) => ({
  event_id: `eve_${number}`,
  type: "input_audio_buffer.append",
  audio: sound(sample),
});

/** Says all of it at once. Returns why the service ended the talk, or the type of the event that was waited for. */
function talk(
  path: string,
  messages: readonly object[],
  { cookie = client.cookie, event = "response.created" } = {},
): Promise<string> {
  const socket = new WebSocket(`${service.url.replace("http", "ws")}/api/${path}`, { headers: { cookie } });
  return new Promise((resolve) => {
    // A refused handshake emits "error" before "close". The promise keeps its first result, so the
    // message with the status wins over the empty reason.
    socket.on("error", ({ message }) => resolve(message));
    socket.on("close", (_code, reason) => resolve(String(reason)));
    socket.on("message", (data) => {
      const { type } = JSON.parse(String(data));
      if (type === "session.created") for (const message of messages) socket.send(JSON.stringify(message));
      if (type !== event) return;
      resolve(type);
      // This brings a "close" as well, but the promise is settled by then.
      socket.terminate();
    });
  });
}

// The numbers in the ids have to follow each other without a gap: 100002 after 100001 is heard in
// the first row, 100003 after 100001 ends the talk in the last.
test.each([
  ["realtime", [init(100_001, "StoryTime"), append(100_002, 0)], "response.created"],
  ["realtime", [init(100_001, "Tessor")], 'No scene "Tessor" here'],
  ["realtime_v2", [append(100_001, 0)], '"input_audio_buffer.append" before the s'],
  ["realtime_v2", [init(100_001, "Tessor"), append(100_003, 0)], "Event eve_100003 after 100001"],
])("%s: what a client says in the wrong place or order ends its talk with the reason", async (path, messages, end) => {
  expect(await talk(path, messages)).toBe(end);
});

test("nobody talks without a session, and no sound comes before a scene's opening words", async () => {
  expect(await talk("realtime", [], { cookie: "" })).toContain("403");
  await talk("realtime", [init(100_001, "MockInterview"), append(100_002, 900)]);
  // Polled, because `talk` settles on the client's side and the service may note its refusal a
  // little later.
  await expect.poll(() => service.control.requests.at(-1)?.refusal).toBe("A sound before the opening words");
});

test("what the user has said becomes known, also when the answer to it is cut off before its first sound", async () => {
  service.control.answerNext({ text: "Yes." });
  const event = "conversation.item.input_audio_transcription.completed";
  // Twenty sounds: one silent, eight loud ones as speech, nine silent ones as the pause that ends
  // it, and two loud ones that break in on the answer.
  const loudness = [0, ...Array(8).fill(9000), ...Array(9).fill(0), 9000, 9000];
  const sounds = loudness.map((sample, index) => append(100_002 + index, sample));
  expect(await talk("realtime_v2", [init(100_001, "Tessor"), ...sounds], { event })).toBe(event);
});
