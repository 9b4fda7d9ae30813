/*
 * Runs generation tasks against a scripted service. Each call to the fake executeRequest takes the
 * next reply listed for the last part of its path, so a test lays out the course of a run as an
 * array, then waits for its end or looks at what was sent. Fake services, fresh replies and a new
 * manager are set up before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { currentAccount, enterAccount } from "../../foundation/account";
import { registerFakeServices } from "../../foundation/fakeServices";
import { addLogListener, LogLevel } from "../../foundation/log/logger";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService } from "../../foundation/services";
import { HistoryList } from "../history/HistoryList";
import { textToImageConfig, videoConfig } from "./argsFromHistory";
import { builtInImageModels } from "./builtInImageModels";
import { builtInVideoModels } from "./builtInVideoModels";
import type { ImageGenerationTask } from "./ImageGenerationTask";
import { ImageGenerationTaskManager } from "./ImageGenerationTaskManager";
import { getHistoryList } from "./imageToolsRequests";

// Cuts the second between two questions to 1 ms, so that runs with many questions end quickly. It
// ignores the abort signal, which follow checks by itself after the wait.
vi.mock("../../data/requests/untilNextQuestion", () => ({
  untilNextQuestion: () => new Promise((resolve) => setTimeout(resolve, 1)),
}));

const lost = new RequestError("connection", "");
const refused = new RequestError("badResponse", "", { status: 500 });
const unreached = new RequestError("badResponse", "", { status: 404 });
const gone = new ApiCodeException(404, "");
type Reply = object | Error;
/** What the service answers to the calls whose path ends so, one after another. The last one stays. */
let replies: Record<string, Reply[]>;
const executeRequest = vi.fn(async (_method: string, path: string, { convert }) => {
  const left = replies[path.split("/").at(-1)!] ?? [];
  // shift changes the test's own array, so used replies are gone: [lost, refused] answers lost
  // once and refused from then on.
  const reply = left.length > 1 ? left.shift()! : left[0]!;
  // gone and unreached both arrive with the code 404, so only the error object tells a deleted run
  // from a service that wasn't reached.
  return reply instanceof Error
    ? { code: reply === gone || reply === unreached ? 404 : 500, msg: "", error: reply }
    : { code: 0, msg: "", data: convert({ data: reply }) };
});
const sent = (name: string) =>
  executeRequest.mock.calls
    .filter(([, path]) => path.endsWith(name))
    .map(([, , options]) => (options as unknown as { parameters: object }).parameters);

/**
 * The picture's address is there whatever the code, so result_code decides how the run stands: -1
 * while it runs, 0 when done, else a failure.
 */
const record = (result_code: number) => ({
  ...{ id: "7", user_id: 1, created_at: "2026-01-02T03:04:05Z", updated_at: "", task_type: "text_to_image" },
  ...{ result_code, result: { cdn_url: "https://cdn.example/1.jpg" } },
});
const answered = (result_code: number) => ({ record: record(result_code) });

const wish = () => textToImageConfig(builtInImageModels(), { prompt: "a fox" })!;
/**
 * Throwing makes vi.waitFor try again until the run has ended or the time limit passes. Returning
 * the narrowed status lets tests match its errorType or message.
 */
const endOf = (task: ReturnType<ImageGenerationTaskManager["startVideoTask"]>) =>
  vi.waitFor(() => {
    const { status } = task.state.value;
    if (status.kind !== "completed" && status.kind !== "failed") throw new Error(status.kind);
    return status;
  });

let manager: ImageGenerationTaskManager;
beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // A lost answer leads to a search in the history only if the device was online when the run
  // began.
  replaceService("connectionManager", () => ({ refreshConnectivity: () => "connected" }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  // Each upload is refused, which ends a run with a photo before the service is asked to begin.
  replaceService("fileAttachments", () => ({ upload: async () => Promise.reject(new Error("no network")) }) as never);
  executeRequest.mockClear();
  replies = { text_to_image: [{ image_tools_id: 7, expected_time: 3 }] };
  manager = new ImageGenerationTaskManager(currentAccount.value);
});

test("lost questions don't end a run, four refused ones do", async () => {
  replies.text_to_image = [{ image_tools_id: 7 }]; // the time isn't always known
  replies.loop_result = [...Array(9).fill(lost), refused, refused, refused, answered(-1), answered(0)];
  expect(await endOf(manager.startTextToImageTask(wish()))).toMatchObject({ kind: "completed" });
  replies.loop_result = [refused];
  expect(await endOf(manager.startTextToImageTask(wish()))).toMatchObject({ errorType: "networkError" });
  // The first run asks 9 lost, 3 refused and 2 answered questions, and the second ends at its
  // fourth refusal.
  expect(sent("loop_result")).toHaveLength(9 + 3 + 2 + 4);
});

test.each([
  ["that another device deletes is gone here, too", gone, ["7", "8"]],
  ["stays while a server on the way doesn't find the service", unreached, []],
])("a run %s", async (_, answer, removed) => {
  // The task hides a deleted run through services and not through the manager that made it, so
  // both have to be the same object.
  replaceService("imageGenerationTaskManager", () => manager);
  // Run 7 meets the answer while polling and run 8 when it is deleted, so both ways into removed
  // are covered.
  Object.assign(replies, { loop_result: [answer], delete_item: [answer] });
  await endOf(manager.startTextToImageTask(wish()));
  await manager.removeRun("8");
  expect([...manager.removed.value]).toEqual(removed);
});

/**
 * A page of the history with one run. Its task_uid carries the task's own id, by which a run can
 * be recognised whose number never arrived.
 */
const listed = ({ taskId }: ImageGenerationTask, code: number) => ({
  history_list: [{ ...record(code), category: "image", create_info: { task_uid: taskId } }],
});

test("a run whose beginning got no answer is found in the history, also when that lists it late", async () => {
  replies = { text_to_image: [lost], loop_result: [answered(0)], get_history_list: [lost, refused, {}] };
  const task = manager.startTextToImageTask(wish());
  // This page needs the task's id, so it can only join after the start. Nothing is awaited in
  // between, else the empty page could become the last reply and repeat for good.
  replies.get_history_list!.push(listed(task, -1));
  expect(await endOf(task)).toMatchObject({ kind: "completed" });
});

test("after a reload a run is found that the service hadn't answered about, also when it's listed late", async () => {
  replaceService("imageToolsProvider", () => ({ imageModels: { ready: async () => builtInImageModels() } }) as never);
  // The first request never settles, so begin doesn't return and the run stays marked as
  // unanswered, as when the page goes away in the middle of it.
  executeRequest.mockImplementationOnce(() => new Promise(() => {}));
  const task = manager.startTextToImageTask(wish());
  await vi.waitFor(() => expect(sent("text_to_image")).toHaveLength(1));
  replies = { loop_result: [answered(0)], get_history_list: [{}, {}, listed(task, -1)] };
  // A second manager plays the part of the page after a reload: it didn't start the task and has
  // to find the run in the history.
  const found = await new ImageGenerationTaskManager(currentAccount.value).findTask(task.taskId);
  expect(await endOf(found!)).toMatchObject({ kind: "completed" });
});

test("a run is found behind short pages of the history, and asked for by its whole number", async () => {
  // This rawJSON returns the digits as they are, which lets the number that is sent be compared as
  // text. The rest is inherited from the real JSON.
  vi.stubGlobal("JSON", Object.assign(Object.create(JSON), { rawJSON: (digits: string) => digits })); // Node lacks it
  replaceService("imageToolsProvider", () => ({ imageModels: { ready: async () => builtInImageModels() } }) as never);
  const run = { ...record(-1), category: "image", create_info: { task_uid: "another" } };
  // The id is 2^53 + 1, which a JavaScript number can't hold: it would become 9007199254740992 and
  // ask for another run.
  const wanted = { ...run, id: "9007199254740993", create_info: { task_uid: "mine" } };
  replies = { loop_result: [answered(0)], get_history_list: [{ history_list: [run] }, { history_list: [wanted] }] };
  await endOf((await manager.findTask("mine"))!);
  expect(sent("loop_result")).toEqual([{ image_tools_id: "9007199254740993" }]);
  replies.get_history_list = [{ history_list: [run] }]; // the same again and again
  expect(await manager.findTask("none")).toBeUndefined();
  // The first search reads two pages. The second stops after two as well, because its second page
  // brings nothing new.
  expect(sent("get_history_list")).toHaveLength(2 + 2);
  vi.unstubAllGlobals();
});

// With 0 the task goes straight to completed. With -1 it is processing again, and catchUp has
// follow ask until the answer 0 comes.
test.each([0, -1])("a run that was given up here goes on as the history has it: %i", async (code) => {
  replies.loop_result = [refused];
  const task = manager.startTextToImageTask(wish());
  expect(await endOf(task)).toMatchObject({ kind: "failed" });
  replies = { loop_result: [answered(0)], get_history_list: [listed(task, code)] };
  const [item] = (await getHistoryList({ category: "all", limit: 1, offset: 0 })).data!.runs;
  expect(await manager.taskForHistoryItem(item!)).toBe(task);
  await vi.waitFor(() => expect(task.state.value.status.kind).toBe("completed"));
});

test("a run that ends without a picture has failed, also while a list follows it", async () => {
  replaceService("imageGenerationTaskManager", () => manager);
  const task = manager.startTextToImageTask(wish());
  const ended = { ...listed(task, 0).history_list[0]!, result: {} };
  replies.loop_result = [{ record: ended }];
  // The first refresh sees an empty history, the second lists the ended run with the code 0 but no
  // picture. That must not turn the failed task into a completed one.
  replies.get_history_list = [{}, { history_list: [ended] }];
  const list = new HistoryList("all");
  await list.refresh();
  await endOf(task);
  await list.refresh();
  expect(task.state.value.status.kind).toBe("failed");
});

// 30501 is among unreportedCodes and gives a warning, while 30100 isn't and is logged as an error.
test.each([
  [30100, LogLevel.error],
  [30501, LogLevel.warning],
])("a run that the service ends with %i is in the log", async (code, level) => {
  const heard = vi.fn();
  const stop = addLogListener(heard);
  replies.loop_result = [answered(code)];
  const { taskId } = manager.startTextToImageTask(wish());
  const message = expect.stringContaining(`[${taskId}] task failed: ${code}`);
  await vi.waitFor(() => expect(heard).toHaveBeenCalledWith(expect.objectContaining({ level, message })));
  stop();
});

test("without its photo nothing is drawn, and the next account's questions are its own", async () => {
  const photo = { id: 1, filepath: "attachments/u1/a.jpg" } as never;
  const task = manager.startWorkflowTask({ template: "lineart", imageAttachment: photo });
  expect(await endOf(task)).toMatchObject({ kind: "failed", message: "Upload failed" });
  expect(executeRequest).not.toHaveBeenCalled();

  replies.loop_result = [answered(-1)];
  manager.startTextToImageTask(wish());
  await vi.waitFor(() => expect(sent("loop_result").length).toBeGreaterThan(2));
  // Entering another account aborts the lifetime of the first one, which ends the loop in follow.
  await enterAccount("u2");
  const asked = sent("loop_result").length;
  // At 1 ms between questions, 20 ms leave room for several more, so an unchanged count shows that
  // the asking has stopped.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(sent("loop_result")).toHaveLength(asked);
});

test("a video is asked for with what its model offers, numbers as texts", async () => {
  const wanted = { prompt: "waves", cfgScale: "70", motionBucketId: "44.6", duration: "10", negativePrompt: "people" };
  const ask = (modelType: string, method: "imageToVideo" | "textToVideo") =>
    manager.startVideoTask(videoConfig(builtInVideoModels(), method, { ...wanted, modelType })!);
  // Refusals end both runs early, as only the parameters that were sent matter here.
  replies = { image_to_video: [refused], text_to_video: [refused] };
  await endOf(ask("svd", "imageToVideo"));
  await endOf(ask("kling", "textToVideo"));
  // The wishes are fitted to the model: a duration of 10 becomes 2, a cfgScale of 70 becomes 10.0,
  // and 44.6 is rounded to 45.
  expect(sent("image_to_video")).toMatchObject([
    { duration: "2", cfg_scale: "10.0", motion_bucket_id: "45", seed: "0", origin_url: "" },
  ]);
  expect(sent("text_to_video")).toMatchObject([
    { duration: "10", cfg_scale: "10.0", mode: "std", aspect_ratio: "16:9", negative_prompt: "people" },
  ]);
});
