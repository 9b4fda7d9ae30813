/*
 * Runs the attachments against a database in memory, with files kept in a map and uploads noted in
 * a list, so that a test can look at both. The database, the files and the list start afresh
 * before each test, with two picked photos under "incoming/".
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Database } from "../../data/Database";
import { memoryConnection } from "../../data/memoryConnection";
import type { AppTables } from "../../data/tables/appTables";
import { appSchema } from "../../data/worker/appSchema";
import { currentAccount } from "../../foundation/account";
import { registerFakeServices } from "../../foundation/fakeServices";
import { FileAttachments } from "./FileAttachments";

/**
 * Hoisted, since the mock factories run before the module's own constants would exist.
 */
const stored = vi.hoisted(() => new Map<string, File>());
vi.mock("../../platform/files", () => ({
  files: {
    read: async (path: string) => stored.get(path),
    // A missing file counts 0 bytes, which differs from the photo's 3, and so `add` writes its
    // copy.
    size: async (path: string) => stored.get(path)?.size ?? 0,
    write: async (path: string, data: Blob) => void stored.set(path, new File([data], path)),
    remove: async (path: string) => {
      // A folder takes along what lies under it, which `dispose` needs: it names only the
      // account's folder.
      for (const each of stored.keys()) if (each === path || each.startsWith(`${path}/`)) stored.delete(each);
    },
  },
}));
const sent = vi.hoisted(() => [] as string[]);
vi.mock("../../foundation/requests/uploadFile", () => ({
  uploadFile: async (file: Blob) => {
    sent.push(await file.text());
    // The address carries the number of uploads so far, so a second sending would show as "/2".
    return { cdnUrl: `https://cdn.example/${sent.length}`, objectUrl: "" };
  },
}));
vi.mock("../../foundation/pictures/imageCompression", () => ({
  compressImageToTargetSize: async (file: Blob) => file,
}));

let database: Database<AppTables>;
beforeEach(async () => {
  registerFakeServices();
  const connection = await memoryConnection(appSchema);
  database = new Database(() => connection);
  stored.clear();
  sent.length = 0;
  for (const name of ["one", "two"]) stored.set(`incoming/${name}.jpg`, new File([name], `${name}.jpg`));
});

test("a photo goes up once, also when it is picked again, and ends with the account", async () => {
  const attachments = new FileAttachments(database, currentAccount.value);
  const [one, two] = [await attachments.add("incoming/one.jpg"), await attachments.add("incoming/two.jpg")];
  // The second call starts while the first still runs, and gets its promise.
  const both = await Promise.all([attachments.upload(one!, "image_tools"), attachments.upload(one!, "image_tools")]);
  const again = await attachments.add("incoming/one.jpg");
  expect([...both, again].map((photo) => photo?.cdnUrl)).toEqual(Array(3).fill("https://cdn.example/1"));
  expect(sent).toEqual(["one"]);

  await attachments.remove(again!);
  expect(await attachments.find(again!.id)).toBeUndefined();
  // Removing one photo must leave the other's file alone.
  expect(stored.has(two!.filepath)).toBe(true);

  await attachments.dispose();
  expect(stored.has(two!.filepath)).toBe(false);
  expect(await attachments.find(two!.id)).toBeUndefined();
});
