/*
 * Runs the real logger, masking and file writing over a file that lives in memory. The tests share
 * that file and the module state, so their order counts: the first one calls `setupLogger`, whose
 * listener serves all the later ones, and the last one expects the line that the test before it
 * leaves behind.
 */
import { expect, test, vi } from "vitest";
import { files } from "../../platform/files";
import { enterAccount } from "../account";
import { registerFakeServices } from "../fakeServices";
import { appendToLogFile, logFilePath } from "./appendToLogFile";
import { logDebug, logInfo, logWarning } from "./logger";
import { setupLogger } from "./setupLogger";

vi.mock("../startRecord", () => ({ startRecord: () => ({ debugBuild: false }) }));
vi.mock("../../platform/files", () => {
  let content = "";
  const files = {
    size: async () => content.length,
    remove: async () => {
      content = "";
    },
    append: async (_path: string, text: string) => {
      content += text;
    },
    read: async () => new Blob([content]),
  };
  return { files };
});

const logFile = async () => {
  // Appending nothing still waits for the lines logged just before, since the promise resolves
  // once no text is waiting.
  await appendToLogFile("");
  return (await files.read(logFilePath))?.text();
};

test("the file holds every line from info on behind its time, an error before its message", async () => {
  const print = vi.spyOn(console, "log");
  // Months count from 0, so 2 is March. Only `Date` is faked; real timers keep running.
  vi.useFakeTimers({ now: new Date(2025, 2, 14, 9, 5, 7, 42), toFake: ["Date"] });
  setupLogger();
  logDebug("chat", "unseen");
  logWarning("chat", "first\nsecond", new TypeError("wrong"));
  expect(await logFile()).toBe(`03/14 09:05:07:042 <log> ====== Logger Init ======
03/14 09:05:07:042 TypeError: wrong
03/14 09:05:07:042 <chat> first
03/14 09:05:07:042 second
`);
  expect(print).not.toHaveBeenCalled();
});

test.each([
  ["open url https://a.example/x?key=1 mailto:ann@a.example", "open url https://a.example/… mailto:…"],
  ['{"url":"http://localhost:3000/api/files/7/cat.png"}', '{"url":"http://localhost:3000/…"}'],
  ["REQ => https://a.example/api/user/me{} DATA:", "REQ => https://a.example/api/user/me{} DATA:"],
  ["https://a.example is down", "https://a.example is down"],
])("%j is logged as %j", async (message, logged) => {
  logInfo("x", message);
  expect(await logFile()).toContain(`<x> ${logged}\n`);
});

test("a file of more than 5 MiB starts anew", async () => {
  await files.remove(logFilePath);
  await files.append(logFilePath, "x".repeat(5 * 1024 * 1024));
  logInfo("chat", "still fits");
  // The file holds exactly 5 MiB when its size is checked, and only a longer one is removed. This
  // line takes it over the limit, so the next one starts a new file.
  expect(await logFile()).toMatch(/^x+.*still fits\n$/);
  logInfo("chat", "too long");
  expect(await logFile()).toMatch(/^\d.*too long\n$/);
});

test("the log of one account isn't there for the next", async () => {
  registerFakeServices();
  logInfo("chat", "a secret title");
  // Signing out and back in as "u1" keeps the file, because "logOwner" still names that account.
  await enterAccount("");
  await enterAccount("u1");
  expect(await logFile()).toContain("a secret title");
  // The write has already taken this line when the account changes. The following round removes
  // the file, and this line with it, before it appends the first line of "u2".
  logInfo("chat", "another one, on its way to the file");
  await enterAccount("u2");
  expect(await logFile()).toMatch(/^\S+ \S+ <log> begins anew with this account\n$/);
  logInfo("chat", "too long");
});

test("a file that can't be written costs its lines, nothing else", async () => {
  const print = vi.spyOn(console, "error").mockReturnValue();
  vi.spyOn(files, "append").mockRejectedValueOnce(new Error("no room"));
  logInfo("chat", "lost");
  await logFile();
  logInfo("chat", "kept");
  // The dot matches no line break, so "kept" must follow "too long" directly, with no trace of
  // "lost" between them.
  expect(await logFile()).toMatch(/too long\n.*kept\n$/);
  expect(print).toHaveBeenCalledOnce();
});
