import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { FileManager } from "./FileManager";

/**
 * Mock factories run before the module's own constants exist, so what they share must be hoisted
 * too.
 */
const stored = vi.hoisted(() => new Map<string, File>());
vi.mock("../platform/files", () => ({
  files: {
    read: async (path: string) => stored.get(path),
    write: async (path: string, file: File) => {
      // Imitates a file that can't be read any more when it is to be stored.
      if ((await file.text()) === "unreadable") throw new DOMException("It has changed.", "NotReadableError");
      stored.set(path, file);
    },
    remove: async (path: string) => void stored.delete(path),
  },
}));
vi.mock("../ui/overlay/showLoading", () => ({ coverWhile: (work: Promise<unknown>) => work }));
const toasts = vi.hoisted((): string[] => []);
vi.mock("../ui/overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));
// An upload that never settles keeps its hold on the file until it is cancelled.
vi.mock("../foundation/requests/uploadFile", () => ({ uploadFile: () => new Promise(() => {}), UploadModule: {} }));

test("each chosen file is kept by itself, until nobody holds it or the account ends", async () => {
  registerFakeServices();
  const manager = new FileManager(Promise.resolve());
  const chosen = ["a", "unreadable", "b"].map((text) => new File([text], `${text}.txt`));
  const [a = "", b = ""] = await manager.keepAll(chosen);
  expect([...stored.keys()]).toEqual([a, b]);
  expect(toasts).toEqual(["unreadable.txt: Unable to complete uploading"]);

  // Two uploads hold the same file, so it has to outlast the first cancellation and letGo, and
  // goes with the second.
  const [first, second] = [manager.uploadLocalFile(a), manager.uploadLocalFile(a)];
  first.cancel();
  manager.letGo(a);
  expect(stored.has(a)).toBe(true);
  second.cancel();
  expect([...stored.keys()]).toEqual([b]);
  await manager.dispose();
  expect(stored.size).toBe(0);
});
