/*
 * Checks what a live task does to the project and which states it announces. Fakes replace the
 * files, the clip store, the kept film and the pauses, so no test waits or needs a device. By
 * default the clip store has a file for each id, and the service isn't asked. The tests about the
 * service take that file away for one lookup, which is enough for a project with one picture.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { replaceService } from "../../../foundation/services";
import { MakeItMoreLiveTask } from "./MakeItMoreLiveTask";
import { MakeItMoreVideoProject } from "./MakeItMoreVideoProject";

/**
 * Needs `vi.hoisted`, since `vi.mock` factories run before the imports and ordinary constants.
 */
const write = vi.hoisted(() => vi.fn(async (_path: string) => {}));
const getFile = vi.hoisted(() => vi.fn(async (): Promise<Blob | undefined> => new Blob()));
vi.mock("../../../platform/files", () => ({ files: { write, remove: async () => {} } }));
vi.mock("../../../ui/video/generatedFiles", () => ({ generatedFiles: { getFile } }));
vi.mock("../../../data/requests/untilNextQuestion", () => ({ untilNextQuestion: async () => {} }));
// `keepFilm` must return true here, because the task refuses to ask the service if its id can't be
// kept.
vi.mock("./keptFilm", () => ({ readFilm: async () => ({}), keepFilm: async () => true }));
vi.mock("./readVideoDuration", () => ({ readVideoDuration: async () => 5000 }));
vi.mock("./drawCard", () => ({ drawCard: async () => new Blob() }));

test("an ending that is chosen while the pictures begin to move stays", async () => {
  const project = new MakeItMoreVideoProject("conv:1");
  project.setClips([{ path: "1.jpg", taskImageUid: "task:1" }]);
  // The ending arrives during the write, after the task has listed its pictures but before it sets
  // the clips. Were the clips of the start put back, both cards would be lost.
  write.mockImplementationOnce(() => project.setEnding(["More!", "No."]));
  await new MakeItMoreLiveTask(project).startLiveTask(false);
  expect(project.clips).toEqual([
    expect.objectContaining({ duration: 5000 }),
    expect.objectContaining({ isEnding: true }),
    expect.objectContaining({ isEnding: true }),
  ]);
});

test("an empty word about the queue leaves the last one on the screen", async () => {
  registerFakeServices();
  const answers = [
    { status: "pending", pending_msg: "You are next" },
    { status: "pending", pending_msg: "" },
  ];
  const executeRequest = async (_method: string, path: string, { convert }: never) => {
    // After the two answers "fail" ends the polling. The task then fails, but `told` only collects
    // "queued".
    const data = path.endsWith("get_task_gen_video") ? (answers.shift() ?? { status: "fail" }) : {};
    return { code: 0, msg: "", data: (convert as (reply: object) => unknown)({ data }) };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("connectionManager", () => ({ refreshConnectivity: () => "connected" }) as never);
  getFile.mockResolvedValueOnce(undefined);
  const project = new MakeItMoreVideoProject("conv:1");
  project.setClips([{ path: "1.jpg", taskImageUid: "task:1" }]);
  const task = new MakeItMoreLiveTask(project);
  const told: (string | undefined)[] = [];
  task.state.subscribe((state) => state.kind === "queued" && told.push(state.message));
  await task.startLiveTask(true);
  // The first entry comes from before the first question, when there's no message yet. The third
  // repeats the second because the empty message keeps it.
  expect(told).toEqual([undefined, "You are next", "You are next"]);
});

test("a film of pictures that have never moved opens without a word about it", async () => {
  getFile.mockResolvedValueOnce(undefined);
  const project = new MakeItMoreVideoProject("conv:1");
  project.setClips([{ path: "1.jpg", taskImageUid: "task:1" }]);
  const task = new MakeItMoreLiveTask(project);
  const told: string[] = [];
  task.state.subscribe(({ kind }) => told.push(kind));
  await task.startLiveTask(false);
  // No task is known and none may begin, so the state goes from "idle" straight to "cancelled",
  // without "queued" or "failed".
  expect(told).toEqual(["cancelled"]);
});
