/*
 * Takes an upload task through success, failure, retry and cancellation with the device, the
 * transfer and the service's answers replaced. `device.file` is what the task reads,
 * `service.upload` decides how the transfer goes, and `service.states` is used up by the questions
 * that follow. `service.sent` collects transfers and file creations, which shows how far a task
 * got. The objects are shared by all tests, so they are reset before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { enterAccount } from "../../foundation/account";
import { registerFakeServices } from "../../foundation/fakeServices";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import { RequestError } from "../../foundation/requests/RequestError";
import type { UploadOptions } from "../../foundation/requests/uploadFile";
import { replaceService } from "../../foundation/services";
import { FileUpLoadTask } from "./FileUpLoadTask";

/**
 * Vitest moves `vi.mock` above the imports, so what the factories use has to be hoisted too.
 */
const device = vi.hoisted(() => ({ file: undefined as File | undefined }));
vi.mock("../../platform/connectivity", () => ({ isOnline: () => true }));
vi.mock("../../platform/files", () => ({ files: { read: async () => device.file } }));
// Without this, each further question would wait a second.
vi.mock("../requests/untilNextQuestion", () => ({ untilNextQuestion: async () => {} }));

const urls = { cdnUrl: "https://cdn.example/1.pdf?key=2", objectUrl: "https://storage.example/1.pdf" };
const service = vi.hoisted(() => ({
  upload: async (_options: UploadOptions): Promise<unknown> => undefined,
  sent: [] as unknown[],
  /** What each further question after the file is answered with. */
  states: [] as (object | Error)[],
}));
vi.mock("../../foundation/requests/uploadFile", () => ({
  UploadModule: { chatBot: "chat_bot" },
  uploadFile: async (file: Blob, options: UploadOptions) => {
    // The name begins with a random UUID of 36 characters, which a fixed word replaces so that it
    // can be compared.
    service.sent.push([file.type, options.filename.replace(/^[\da-f-]{36}/, "ID")]);
    await service.upload(options);
    return urls;
  },
}));

const record = { file_name: "a.pdf", file_size: 3, file_uid: "f1", index_desc: "", object_url: urls.objectUrl };
const withText = (name: string, text = "abc") => new File([text], name);

beforeEach(() => {
  registerFakeServices();
  Object.assign(service, { upload: async () => undefined, sent: [], states: [{ index_state: 1 }] });
  device.file = withText("a.pdf");
  // Answers both the creation of the file and the questions about it. Only the creation is
  // recorded, so a complete upload leaves two entries in `sent`, however often the service is
  // asked.
  const executeRequest = async (_method: string, path: string, { parameters, convert }: never) => {
    if (path === "/files/create_file") service.sent.push(parameters);
    const state = path === "/files/create_file" ? { index_state: 0 } : service.states.shift();
    // A failure is returned as a result, not thrown: the task itself throws its `error`.
    if (state instanceof Error) return { error: state, code: -1, msg: state.message };
    return { data: (convert as (reply: object) => unknown)({ data: { ...record, ...state } }), code: 0, msg: "" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
});

test("a file goes up, is read, and can then be part of a message", async () => {
  const task = new FileUpLoadTask("incoming/3-1/a.pdf");
  const progress: number[] = [];
  task.state.subscribe((state) => progress.push(state.progress));
  // The transfer is the first half of the progress, so 0.5 shows as 0.25.
  service.upload = async ({ onProgress }) => onProgress!(0.5);
  const lost = new RequestError("connection", "The phone was locked.");
  // 80 percent read gives 0.5 + 0.8 / 2 = 0.9. The lost request changes nothing and the task asks
  // again; state 3 ends the reading just as 1 does.
  service.states = [{ index_state: 0, index_progress: 80 }, lost, { index_state: 3 }];
  expect(await task.start()).toBe(true);
  expect([...new Set(progress)]).toEqual([0, 0.25, 0.9, 1]);
  expect(service.sent).toEqual([
    ["application/pdf", "ID.pdf"],
    { embedding: false, file_name: "a.pdf", file_size: 3, file_type: "pdf", object_url: urls.objectUrl, parse: true },
  ]);
  // The address is the one that the transfer returned, not the `object_url` of the record.
  expect(task.state.value).toMatchObject({
    status: "success",
    file: { fileExt: "pdf", fileName: "a.pdf", fileUid: "f1", fileUrl: urls.cdnUrl, useFullText: true },
  });
});

interface Fault {
  readonly file?: File | undefined;
  /** What the service answers, one after the other, when it is asked whether it has read the file. */
  readonly states?: readonly (object | Error)[];
  readonly error?: Error;
}

const parsingFailed = [{ index_state: 2 }];
// The large file has exactly the limit of 50 * 2 ** 20 bytes, and only smaller ones pass. The
// invisible marks around "50 MB" keep number and unit in order in right-to-left text.
test.each<[string, Fault, string]>([
  ["is empty", { file: withText("a.pdf", "") }, "The file is empty"],
  ["is too large", { file: new File([new Uint8Array(50 * 2 ** 20)], "a.pdf") }, "Maximum file size: \u206650 MB\u2069"],
  ["is gone", { file: undefined }, "Upload failed"],
  ["finds no network", { error: new RequestError("connection", "offline") }, "Network error"],
  ["is refused", { error: new ApiCodeException(7, "Not today") }, "Not today"],
  ["can't be read", { states: parsingFailed }, "Unable to parse"],
  ["is refused while it is read", { states: [new ApiCodeException(7, "Not today")] }, "Not today"],
])("a file that %s says so, and can be sent again", async (_name, { states, error, ...fault }, reason) => {
  // A row that names `file`, even as undefined, replaces the one from `beforeEach`; other rows
  // keep it.
  Object.assign(device, fault);
  // A copy, because the answers are shifted off the list and `parsingFailed` serves another test
  // too.
  if (states) service.states = [...states];
  if (error) service.upload = () => Promise.reject(error);
  const task = new FileUpLoadTask("incoming/3-1/a.pdf");
  expect(await task.start()).toBe(false);
  expect(task.state.value).toMatchObject({ status: "failed", error: reason });

  device.file = withText("a.pdf");
  service.upload = async () => undefined;
  service.states = [{ index_state: 1 }];
  expect(await task.start()).toBe(true);
  expect(task.state.value.error).toBeUndefined();
});

test("a file that has gone up is only asked about again, unless it can't be read", async () => {
  const task = new FileUpLoadTask("incoming/3-1/a.pdf");
  // One answer per start. The refusal keeps the uploaded file, so the second start only asks. Its
  // answer, that parsing failed, makes the task forget the file, so the third start uploads again.
  service.states = [new ApiCodeException(7, "Not today"), ...parsingFailed, { index_state: 1 }];
  for (const [isRead, uploads] of [
    [false, 1],
    [false, 1],
    [true, 2],
  ] as const) {
    expect(await task.start()).toBe(isRead);
    expect(service.sent).toHaveLength(2 * uploads);
  }
});

test.each([
  ["removing it", (task: FileUpLoadTask) => task.cancel()],
  ["signing out", () => enterAccount("")],
])("%s ends a file's way", async (_name, leave) => {
  const task = new FileUpLoadTask("incoming/3-1/a.pdf");
  service.upload = ({ signal }) =>
    new Promise((_resolve, reject) => {
      // The listener has to be there before `leave` runs: `cancel` aborts at once, and a listener
      // added later would never fire, leaving the promise pending.
      signal!.addEventListener("abort", () => reject(signal!.reason));
      void leave(task);
    });
  expect(await task.start()).toBe(false);
  expect(task.state.value.status).toBe("cancelled");
  expect(await task.start()).toBe(false);
  // Only the transfer is recorded: no file was created at the service, and the second start sent
  // nothing.
  expect(service.sent).toHaveLength(1);
});
