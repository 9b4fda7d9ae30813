/*
 * Runs the summary task against mocked service calls and a fake clock, and checks the states it
 * goes through. The defaults before each test are a connected app, no stored summary and an
 * accepted request for videos without words; a test adds the streamed pieces and the polling
 * answers it needs. Videos with words take the way through the stream, those without go straight
 * to polling. Time moves only when a test advances it, so the pauses between two polls cost
 * nothing.
 */
import { createHash } from "node:crypto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ChatStreamItem } from "../../chat/replies/ChatStreamItem";
import { registerFakeServices } from "../../foundation/fakeServices";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { YoutubeVideoSummaryTask } from "./YoutubeVideoSummaryTask";

const highlights = [{ start: 1, dur: 2, title: "Now", abstract: [] }];
const answer = (data: unknown) => ({ code: 0, msg: "", data });

/**
 * Hoisted, because vi.mock is moved above the other statements and its factory needs these
 * functions by then.
 */
const service = vi.hoisted(() => ({
  getExistResult: vi.fn(),
  loopSegmentationResult: vi.fn(),
  generateWithoutSubtitle: vi.fn(),
}));
vi.mock("./youtubeSummaryCalls", () => service);
const streamRequest = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  // Also drops implementations and answers queued by an earlier test, so the defaults have to be
  // set again below.
  vi.resetAllMocks();
  registerFakeServices();
  replaceService("streamingApiClient", () => ({ streamRequest }) as never);
  const status = new ValueStream("connected");
  // Being connected before the request is what lets the task take a lost answer for a request that
  // may have arrived.
  const connectionManager = { status, startConnectionWatch() {}, refreshConnectivity: () => "connected" };
  replaceService("connectionManager", () => connectionManager as never);
  service.getExistResult.mockResolvedValue(answer(undefined));
  service.generateWithoutSubtitle.mockResolvedValue(answer({ uid: "x" }));
});
afterEach(() => void vi.useRealTimers());

/**
 * Queues one stream for the next request. If no item is finished, the stream simply ends, which
 * the task takes for a broken summary.
 */
function streams(...items: ChatStreamItem[]) {
  streamRequest.mockImplementationOnce(() => ({
    cancel() {},
    async *[Symbol.asyncIterator]() {
      for (const item of items) yield { item };
    },
  }));
}

/**
 * Each word becomes a line that starts at its index, in seconds. Without words the list is empty,
 * and the task counts the video as one without subtitles.
 */
function taskFor(...words: string[]) {
  const list = words.map((text, index) => ({ text, start: index, dur: 2.5 }));
  const video = { videoId: "v", title: "T", link: "https://video.test/", lengthSeconds: 5 };
  return new YoutubeVideoSummaryTask({ ...video, transcript: { language: "en", list } });
}

test("a summary grows, waits for its highlights also over a lost answer, and is asked for by the digest of the words", async () => {
  streams({ text: "A" }, { text: "B", finished: true });
  // Polls come at 0, 2000 and 4000 ms: an unknown status and a lost answer both let the polling go
  // on, and the third ends it. Its empty summaryResult leaves the streamed "AB" in place.
  service.loopSegmentationResult
    .mockResolvedValueOnce(answer({ status: "something new", summaryResult: "" }))
    .mockResolvedValueOnce({ code: -1, msg: "", error: new RequestError("connection", "lost") })
    .mockResolvedValueOnce(answer({ status: "done", summaryResult: "", items: highlights }));
  const task = taskFor("hé");
  const seen: unknown[] = [];
  task.subscribe(() => seen.push("text" in task.state && task.state.text));
  task.start();
  // The second start finds the state "generating" and does nothing; otherwise the list of seen
  // texts would be longer.
  task.start();
  await vi.advanceTimersByTimeAsync(4000);
  expect(task.state).toEqual({ kind: "succeeded", text: "AB", highlights });
  expect(seen).toEqual(["", "A", "AB", "AB"]);
  // The digest depends on the order of the keys, start, dur, text, though taskFor puts the text
  // first. The accented letter makes sure that the words are hashed as UTF-8.
  const contentHash = createHash("md5").update('[{"start":0,"dur":2.5,"text":"hé"}]').digest("hex");
  expect(service.getExistResult).toHaveBeenCalledWith(expect.objectContaining({ contentHash }));
});

test("what a broken summary has left stays until there is something newer", async () => {
  streams({ text: "Half" });
  const task = taskFor("words");
  task.start();
  await vi.advanceTimersByTimeAsync(0);
  expect(task.state).toEqual({ kind: "failed", text: "Half", summaryFinished: false });
  // The second run fails before it has any text of its own, so the "Half" of the first must still
  // be there.
  streams({ text: "", error: { code: 1, msg: "Not now" } });
  task.start();
  expect(task.state).toMatchObject({ kind: "generating", text: "Half" });
  await vi.advanceTimersByTimeAsync(0);
  expect(task.state).toMatchObject({ kind: "failed", text: "Half" });
});

test("a whole summary stays while its highlights are asked for again, and when that fails", async () => {
  streams({ text: "Whole", finished: true });
  service.loopSegmentationResult.mockResolvedValue(answer({ status: "failed" }));
  const task = taskFor("words");
  task.start();
  await vi.advanceTimersByTimeAsync(0);
  // "Wh" must not show: with a whole summary at hand, a new one replaces it only when finished.
  streams({ text: "Wh" }, { text: "", error: { code: 1, msg: "Not now" } });
  const seen = new Set<unknown>();
  task.subscribe(() => seen.add("text" in task.state && task.state.text));
  task.start();
  await vi.advanceTimersByTimeAsync(0);
  expect([...seen]).toEqual(["Whole"]);
  expect(task.state).toEqual({ kind: "failed", text: "Whole", summaryFinished: true });
});

test.each([
  ["done", "succeeded"],
  ["not_found", "failed"],
])("where the answer to a video without words was lost, the service tells how it stands: %s", async (status, kind) => {
  service.generateWithoutSubtitle.mockResolvedValue({ code: -1, msg: "", error: new RequestError("connection", "") });
  service.loopSegmentationResult.mockResolvedValue(answer({ status, summaryResult: "A", items: highlights }));
  const task = taskFor();
  task.start();
  await vi.advanceTimersByTimeAsync(0);
  expect(task.state.kind).toBe(kind);
});

test("highlights that never come are given up", async () => {
  service.loopSegmentationResult.mockResolvedValue(answer({ status: "pending", summaryResult: "" }));
  const task = taskFor();
  task.start();
  // The limit is ten minutes from the start, so after nine the task still polls, and after eleven
  // it has failed.
  await vi.advanceTimersByTimeAsync(9 * 60_000);
  expect(task.state.kind).toBe("generating");
  await vi.advanceTimersByTimeAsync(2 * 60_000);
  expect(task.state.kind).toBe("failed");
});

test("a task that ends while it looks for a stored summary generates nothing", async () => {
  const task = taskFor("words");
  task.start();
  // The question for a stored summary is still open here; the task sees that it is disposed once
  // the answer comes, and stops before the stream.
  task.dispose();
  await vi.advanceTimersByTimeAsync(0);
  expect(streamRequest).not.toHaveBeenCalled();
});
