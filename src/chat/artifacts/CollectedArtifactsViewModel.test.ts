/*
 * Runs the list of starred artifacts against a fake service that holds nothing but an array of
 * ids. `executeRequest` cuts that array into pages and passes each answer through the caller's
 * `convert`, so the real reading of replies is under test too. Each test fills `starred`, waits
 * for the first page, changes something between two pages and then loads on until the footer says
 * "noMore". `starred` isn't reset between tests, so each one sets it before it opens a list.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { addLogListener } from "../../foundation/log/logger";
import { replaceService } from "../../foundation/services";
import { CollectedArtifactsViewModel } from "./CollectedArtifactsViewModel";

let starred: string[] = [];
/** The name of this one is no text. */
let unreadable = "";

/**
 * `offset` counts pages here, not rows: with a limit of 30, offset 1 gives the rows 30 to 59. The
 * array is cut anew at each request, so a change between two requests shifts what the later pages
 * hold.
 */
async function executeRequest(_method: string, path: string, { convert, parameters }: never) {
  const { limit, offset, uid } = parameters as { limit: number; offset: number; uid: string };
  if (path.endsWith("update_status")) starred = starred.filter((each) => each !== uid);
  const data = starred
    .slice(offset * limit, (offset + 1) * limit)
    .map((uid) => ({ uid, artifact_name: uid === unreadable ? ["My secret"] : uid }));
  const answer = { data: path.endsWith("list") ? { data } : {} };
  return { code: 0, msg: "", data: (convert as (answer: unknown) => unknown)(answer) };
}

beforeEach(() => {
  unreadable = "";
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
});

/**
 * With 30 to a page these make pages of 30, 30 and 5; the short last one ends the list.
 */
const artifacts = Array.from({ length: 65 }, (_, index) => `artifact ${index}`);
const uidsIn = ({ starred }: CollectedArtifactsViewModel) => starred?.map(({ uid }) => uid);

/**
 * The constructor starts the first load without handing out its promise. Until that page is there
 * `uidsIn` gives undefined, which fails the check, so `waitFor` looks again.
 */
async function openList(): Promise<CollectedArtifactsViewModel> {
  const list = new CollectedArtifactsViewModel();
  await vi.waitFor(() => expect(uidsIn(list)).toHaveLength(30));
  return list;
}

test("each starred artifact is listed once, also when another one is starred meanwhile", async () => {
  starred = [...artifacts];
  const list = await openList();
  // Everything moves down by one, so page 1 now begins with "artifact 29", which page 0 has
  // already brought. It must not show twice.
  starred.unshift("new");
  while (list.paging.footer !== "noMore") await list.loadCollectedArtifacts(true);
  expect(uidsIn(list)).toEqual(artifacts);
});

test("none is passed over when others lose their star meanwhile", async () => {
  starred = [...artifacts];
  const list = await openList();
  // With two gone, page 1 begins at "artifact 32". Going straight on to it would pass over 30 and
  // 31, which have moved up into page 0.
  for (const uid of ["artifact 3", "artifact 5"]) await list.unstarCollectedArtifact(uid);
  while (list.paging.footer !== "noMore") await list.loadCollectedArtifacts(true);
  expect(uidsIn(list)).toEqual(starred);
});

test("one that can't be read hides no other, and the log names it by its id alone", async () => {
  starred = [...artifacts];
  unreadable = "artifact 3";
  const log: string[] = [];
  const stopListening = addLogListener(({ message, error }) => log.push(`${message} ${error}`));
  const list = new CollectedArtifactsViewModel();
  // The first page has 30 rows, of which 29 can be read. Loading must still go on, though 29 is
  // less than a full page.
  await vi.waitFor(() => expect(uidsIn(list)).toHaveLength(29));
  while (list.paging.footer !== "noMore") await list.loadCollectedArtifacts(true);
  stopListening();
  expect(uidsIn(list)).toEqual(artifacts.filter((uid) => uid !== unreadable));
  expect(log.join()).toContain("uid artifact 3");
  expect(log.join()).not.toContain("secret");
});
