/*
 * Tests video making through a running service and a signed-in client. One test follows a film
 * from the request to the finished MP4 and examines its track, and the others send requests that
 * have to be refused.
 */
import { BufferSource, EncodedPacketSink, Input, MP4 } from "mediabunny";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type RunningService, startService } from "../startService";
import { TestClient } from "../testClient";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  // With port 0 the system picks a free port, so the tests don't collide with another service.
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

const words = { task_uid: "task:1", task_type: "text_to_video", prompt: "a red boat", model_type: "minimax" };

test("a run ends with a film of the asked length and shape, which can be sought", async () => {
  const wish = { ...words, duration: "3", aspect_ratio: "16:9" };
  const { data } = await client.ask("/image_tools/text_to_video", wish);
  const stateOf = () => client.ask("/image_tools/loop_result", { image_tools_id: data.image_tools_id });
  // The request is answered before the film exists, so its state is asked for until the result
  // code is 0.
  await expect.poll(async () => (await stateOf()).data.record.result_code, { timeout: 60_000 }).toBe(0);
  const { cdn_url: address } = (await stateOf()).data.record.result;
  const film = new Uint8Array(await (await fetch(address)).arrayBuffer());
  const track = (await new Input({ source: new BufferSource(film), formats: [MP4] }).getPrimaryVideoTrack())!;
  // 16:9 with a shorter side of 360 pixels is 640 by 360.
  expect([await track.computeDuration(), track.displayWidth, track.displayHeight]).toEqual([3, 640, 360]);
  // Gives the last key frame at or before 2.9 seconds. That it lies at 2 and not at 0 shows that a
  // player can begin there without decoding the film from its start.
  const whole = await new EncodedPacketSink(track).getKeyPacket(2.9);
  expect(whole?.timestamp).toBe(2);
}, 90_000);

test.each([
  ["a length that the model doesn't offer", "text_to_video", { ...words, duration: "10" }],
  ["a camera that it doesn't have", "text_to_video", { ...words, camera_control: { type: "zoom", range: 1 } }],
  ["words in place of a picture", "image_to_video", { ...words, model_type: "svd", duration: "2", origin_url: "" }],
])("it refuses %s", async (_name, kind, body) => {
  // The "3" fills in only where a case has no duration, so that the camera is refused for itself
  // and not for a missing length.
  expect(await client.ask(`/image_tools/${kind}`, { duration: "3", ...body })).toMatchObject({ code: 400 });
});
