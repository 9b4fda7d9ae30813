/*
 * Plays scripted service answers to one task and checks both its outcome and the order of its
 * calls. `outcomeOf` covers the whole way from sending to the picture; the tests of reloading and
 * stopping drive the task themselves. Each answer is used up by one call, so a script also fixes
 * how often the task may ask.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { RequestError } from "../../../foundation/requests/RequestError";
import { replaceService } from "../../../foundation/services";
import { MakeItMoreGenerationNetworkTask } from "./MakeItMoreGenerationNetworkTask";

// Replaces the two seconds between questions with 1 ms, so that retries run quickly on real
// timers.
vi.mock("../../../data/requests/untilNextQuestion", () => ({
  untilNextQuestion: () => new Promise((resolve) => setTimeout(resolve, 1)),
}));

/**
 * A lost request leaves open whether the service got it, so the task asks again; a refused
 * `create` ends the step at once.
 */
const lost = new RequestError("connection", "");
const refused = new RequestError("badResponse", "unexpected status 500", { status: 500 });
/**
 * Written as the service sends it, with `status_detail`; the call's own `convert` makes
 * `statusDetail` of it.
 */
const status = (status: string, result?: object) => ({ status, status_detail: `now ${status}`, result });
const toolCalls = { tool_call_id: "c1", unknown_to_the_app: [1, null] };
const picture = {
  content: "Here",
  image_url: "https://cdn.example/1.jpg",
  prompt: "a bull",
  tool_calls_info: toolCalls,
};
/** What the service answers, one after another, by the first word of a call's name. */
let replies: Record<string, (object | Error)[]>;
const executeRequest = vi.fn(async (_method: string, path: string, { convert }) => {
  // "loop_gen_image_task" takes the next answer from `replies.loop`.
  const reply = replies[path.split("/").at(-1)!.split("_")[0]!]!.shift()!;
  return reply instanceof Error
    ? { code: -1, msg: "", error: reply }
    : { code: 0, msg: "", data: convert({ data: reply }) };
});

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // Has to be "connected": a task that starts offline gives up after its first lost request
  // instead of trying again.
  replaceService("connectionManager", () => ({ refreshConnectivity: () => "connected" }) as never);
  // Stands in for the host that signs a step. Each call builds a new response, because a body can
  // be read only once.
  vi.stubGlobal("fetch", async () => Response.json({ timestamp: 5, signature: "signed" }));
  // Forgets the recorded calls but keeps the implementation, so `calls()` lists those of the
  // current test alone.
  executeRequest.mockClear();
});

const messages = [{ role: "user", content: "a bull" }];
const calls = () => executeRequest.mock.calls.map(([, path]) => path.split("/").at(-1)!.split("_")[0]).join(" ");

async function outcomeOf(given: typeof replies): Promise<unknown> {
  replies = given;
  const onStepStatus = vi.fn();
  const task = new MakeItMoreGenerationNetworkTask("conv:1");
  // A failure becomes its plain `reason`, so tests can compare pictures and errors in the same
  // way.
  return task.sendGenImageMessage({ messages, onStepStatus }).catch((error) => error.reason);
}

test("lost and refused questions cost no picture, and the service's record of it comes back as it was sent", async () => {
  const drawn = await outcomeOf({
    create: [{}],
    loop: [lost, status("pending"), lost, refused, status("success", picture)],
  });
  expect(drawn).toMatchObject({ imageUrl: picture.image_url, toolCallsInfo: toolCalls });
});

// In the first case `create` is lost, the check finds the step "running", and following it brings
// the picture: "create loop loop". "not_found" makes the task send the step again. A lost check
// proves nothing, so the task checks once more before it would resend.
test.each([
  ["only the answer was lost", [status("running")], "create loop loop"],
  ["the step itself was lost", [status("not_found")], "create loop create loop"],
  ["nobody could tell at first which was lost", [lost, status("running")], "create loop loop loop"],
])("%s", async (_, known, asked) => {
  const drawn = await outcomeOf({ create: [lost, {}], loop: [...known, status("success", picture)] });
  expect([calls(), drawn]).toEqual([asked, expect.objectContaining({ imageUrl: picture.image_url })]);
});

test("a step that the service doesn't know yet after a reload is waited for", async () => {
  // One "not_found" is below the limit of five, so the task keeps asking; the fifth would end the
  // step with an error.
  replies = { loop: [status("not_found"), status("running"), status("success", picture)] };
  const drawn = await new MakeItMoreGenerationNetworkTask("conv:1", "task:1").resume(() => {});
  expect(drawn).toMatchObject({ imageUrl: picture.image_url });
});

test("a failed step says why, in words for its user", async () => {
  // "queued" is no status that the task waits for, so it ends the step and passes on the service's
  // detail.
  expect(await outcomeOf({ create: [{}], loop: [status("queued")] })).toEqual({ code: 0, msg: "now queued" });
  expect(await outcomeOf({ create: [refused] })).toMatchObject({ msg: "Service error. Please try again later." });
});

test.each([undefined, lost])("a step that is stopped on its way ends at the service, too: %s", async (error) => {
  replies = { cancel: [{}] };
  const task = new MakeItMoreGenerationNetworkTask("conv:1");
  // Cancels while `create` is still unanswered. `cancel` itself sends nothing then;
  // `sendGenImageMessage` does so once the answer or the error is there.
  executeRequest.mockImplementationOnce(async () => {
    task.cancel();
    return { code: 0, msg: "", data: undefined, error };
  });
  const step = task.sendGenImageMessage({ messages, onStepStatus: () => {} });
  await expect(step).rejects.toMatchObject({ reason: { code: -200 } });
  // No "loop" in either case: the aborted signal ends the task before it asks about the step.
  expect(calls()).toBe("create cancel");
});
