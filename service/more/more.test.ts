/*
 * Tests the steps of a picture conversation from the app's side: sign, create, then fetch the
 * result. The helper step does all three, and the tests feed its result back as the assistant's
 * message of the next step. One service and one client serve all tests; a random task uid for each
 * step keeps them apart.
 */
import { randomUUID } from "node:crypto";
import { afterAll, beforeAll, expect, test } from "vitest";
import { signStep } from "../../host/signStep";
import { RunScript } from "../images/RunScript";
import { type RunningService, startService } from "../startService";
import { TestClient } from "../testClient";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

const first = { role: "user", content: "a bull" };

/** Asks for a step as the app does, and returns what the service says of it. */
async function step(messages: object[], changes: object = {}, taskUid = `task:${randomUUID()}`) {
  // A run of 0 seconds has ended when the loop call below asks, so one request is enough and
  // nothing has to be polled.
  service.control.of(RunScript).next.push({ seconds: 0 });
  const signed = signStep(taskUid, { localService: true, stepSignature: undefined });
  const taskInfo = { task_uid: taskUid, task_type: "gen_image", language: "auto" };
  // The changes come last, so that a test can replace the signature or the timestamp after
  // signing.
  const data = { example_input: "", messages, session_id: "conv:1", ...signed, ...changes };
  const created = await client.ask("/make_it_more/create_gen_image_task", { data, task_info: taskInfo });
  // A refusal comes back as its message and a picture as an object, hence toContain for the one
  // and toMatchObject for the other.
  if (created.code !== 0) return created.msg;
  return (await client.ask("/make_it_more/loop_gen_image_task", { task_info: taskInfo })).data.result;
}

test("only a new step with the app's fresh signature is drawn", async () => {
  const taskUid = `task:${randomUUID()}`;
  expect(await step([first], {}, taskUid)).toMatchObject({ content: "Here it is!" });
  expect(await step([first], {}, taskUid)).toContain("before");
  expect(await step([first], { signature: "bm8=" })).toContain("wrong");
  // The signed digest covers the timestamp, so another one makes the signature wrong rather than
  // too old.
  expect(await step([first], { timestamp: Date.now() - 1 })).toContain("wrong");
});

test("the next step is stronger, and needs the last one's record as it was sent", async () => {
  const drawn = await step([first]);
  const answer = { ...drawn, role: "assistant" };
  const more = { role: "user", content: "more" };
  // Two questions make strength 1, and the words still come from the first step.
  expect(await step([first, answer, more])).toMatchObject({ prompt: "a bull, 1 times more" });
  // The picture's address still matches a run here, so it is the comparison of the tool calls that
  // refuses this.
  const changed = { ...answer, tool_calls_info: { ...drawn.tool_calls_info, tool_call_id: "another" } };
  expect(await step([first, changed, more])).toContain("differ");
  // Without the answer between them, the second message has the wrong role.
  expect(await step([first, more])).toContain("assistant");
});

test("an example is drawn, and goes on, in languages that the service can't read", async () => {
  const question = { role: "user", content: "Создай быка" };
  const drawn = await step([question], { example_input: "Create a bull" });
  const next = { role: "user", content: "Сделай злее!" };
  const messages = [question, { ...drawn, role: "assistant" }, next];
  // The second example is not drawn: once there is an answer, the words of its run count.
  expect(await step(messages, { example_input: "Make it angrier!" })).toMatchObject({
    prompt: "Create a bull, 1 times more",
  });
});
