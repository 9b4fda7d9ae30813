import { expect, test, vi } from "vitest";
import { MakeItMoreLiveTask } from "./MakeItMoreLiveTask";
import { MakeItMoreVideoProject } from "./MakeItMoreVideoProject";

const write = vi.hoisted(() => vi.fn(async (_path: string) => {}));
vi.mock("../../../platform/files", () => ({ files: { write } }));
vi.mock("../../../ui/video/generatedFiles", () => ({ generatedFiles: { getFile: async () => new Blob() } }));
vi.mock("./readVideoDuration", () => ({ readVideoDuration: async () => 5000 }));
vi.mock("./drawCard", () => ({ drawCard: async () => new Blob() }));

test("an ending that is chosen while the pictures begin to move stays", async () => {
  const project = new MakeItMoreVideoProject("conv:1");
  project.setClips([{ path: "1.jpg", taskImageUid: "task:1" }]);
  write.mockImplementationOnce(() => project.setEnding(["More!", "No."]));
  await new MakeItMoreLiveTask(project).startLiveTask(false);
  expect(project.clips).toEqual([
    expect.objectContaining({ duration: 5000 }),
    expect.objectContaining({ isEnding: true }),
    expect.objectContaining({ isEnding: true }),
  ]);
});
