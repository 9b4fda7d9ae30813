import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { CollectedArtifactsViewModel } from "./CollectedArtifactsViewModel";

let starred: string[] = [];

async function executeRequest(_method: string, path: string, { convert, parameters }: never) {
  const { limit, offset, uid } = parameters as { limit: number; offset: number; uid: string };
  if (path.endsWith("update_status")) starred = starred.filter((each) => each !== uid);
  const data = starred.slice(offset * limit, (offset + 1) * limit).map((uid) => ({ uid }));
  const answer = { data: path.endsWith("list") ? { data } : {} };
  return { code: 0, msg: "", data: (convert as (answer: unknown) => unknown)(answer) };
}

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
});

test("each starred artifact is listed once, also when another one is starred meanwhile", async () => {
  starred = Array.from({ length: 65 }, (_, index) => `artifact ${index}`);
  const all = [...starred];
  const list = new CollectedArtifactsViewModel();
  const uids = () => list.artifacts?.map(({ uid }) => uid);
  await vi.waitFor(() => expect(uids()).toHaveLength(30));
  starred.unshift("new");
  while (list.paging.footer !== "noMore") await list.loadCollectedArtifacts(true);
  expect(uids()).toEqual(all);
  await list.unstarCollectedArtifact("artifact 3");
  expect(uids()).toEqual(all.filter((uid) => uid !== "artifact 3"));
});
