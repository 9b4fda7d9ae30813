/*
 * Checks when and under which number a conversation's artifacts go to the service. The fake
 * `executeRequest` adds a snapshot for each call that isn't a list request, and the next list
 * request returns it, so an artifact counts as kept only after it has been listed. `uploads`
 * records the file names, which shows what has left the device. `beforeEach` empties both and goes
 * online again.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import type { OpenConversation } from "../OpenConversation";
import { ArtifactBlock } from "./ArtifactBlock";
import { ConversationArtifacts } from "./ConversationArtifacts";
import { writeArtifact } from "./writtenArtifacts";

const uploads: string[] = [];
// Vitest moves this call above the imports. `uploads` is touched only when `uploadFile` runs, by
// which time it exists.
vi.mock("../../foundation/requests/uploadFile", () => ({
  UploadModule: { chatBot: "chat_bot" },
  uploadFile: async (_file: Blob, { filename }: { filename: string }) => {
    uploads.push(filename);
    return { cdnUrl: "https://files.example/1.json", objectUrl: "" };
  },
}));

/** What the service has, by the keys of the wire. */
let snapshots: Record<string, unknown>[] = [];
let isOnline = true;

async function executeRequest(_method: string, path: string, { convert, parameters }: never) {
  if (!isOnline) return { code: -1, msg: "", error: new Error("offline") };
  if (path !== "/artifact_snapshots/list") snapshots.push({ artifact_uid: "all", ...(parameters as object) });
  return { code: 0, msg: "", data: (convert as (answer: unknown) => unknown)({ data: { data: [...snapshots] } }) };
}

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  [snapshots, isOnline] = [[], true];
  // Emptied in place, since the mock above holds on to this very array.
  uploads.length = 0;
});

function block(answer: string, { isGenerating = false, hasEnd = true, name = "Page" } = {}): ArtifactBlock {
  const written = { id: "page", name, type: "html", content: "<p>", isComplete: hasEnd };
  return new ArtifactBlock(
    { id: answer, isGenerating, text: writeArtifact(written, hasEnd) } as MessageItemViewModel,
    "page",
  );
}

const open = (isIncognito = false) =>
  new ConversationArtifacts({ record: { id: "conv:1", isIncognito } } as OpenConversation);

test("each finished artifact is kept once, under the next number", async () => {
  const earlier = (version: string) => ({ artifact_id: "page", chat_item_id: version, version_name: version });
  // As text "9" would come after "10", and the next number would be 10 again. Compared as numbers,
  // 10 is the latest and 11 follows.
  snapshots = ["9", "10"].map((version) => ({ ...earlier(version), artifact_uid: "all" }));
  const artifacts = open();
  // The first two are separate objects for the same answer and artifact, so they must be matched
  // by their ids. They share one run and one upload. The third waits for its turn, finds 11 in the
  // list and becomes 12.
  const [first, again, next] = [block("a"), block("a"), block("b", { name: "../x" })];
  const kept = await Promise.all([first, again, next].map((each) => artifacts.getOrCreateArtifact(each)));
  expect(kept.map((each) => each?.versionName)).toEqual(["11", "11", "12"]);
  // The slash in "../x" becomes an underscore, so a name can't add a folder to the path.
  expect(uploads).toEqual(["conv:1_a_page_Page.json", "conv:1_b_page_.._x.json"]);
});

test("what isn't finished, or belongs to a temporary chat, stays on the device", async () => {
  // Two ways to be unfinished: the answer is still being generated, or it has ended without
  // closing the artifact's block.
  const unfinished = [block("a", { isGenerating: true }), block("a", { hasEnd: false })];
  for (const each of unfinished) expect(await open().getOrCreateArtifact(each)).toBeUndefined();
  expect(await open(true).getOrCreateArtifact(block("a"))).toBeUndefined();
  expect(uploads).toEqual([]);
});

test("without the service's list nothing goes up, and a later call makes up for it", async () => {
  const artifacts = open();
  isOnline = false;
  expect(await artifacts.getOrCreateArtifact(block("a"))).toBeUndefined();
  expect(uploads).toEqual([]);
  isOnline = true;
  // The failed run is no longer remembered, so this call loads the list afresh. It is empty, and
  // numbering begins at 1.
  expect(await artifacts.getOrCreateArtifact(block("a"))).toMatchObject({ versionName: "1" });
});
