/*
 * Starts the real host as a process of its own, kills the child process that it runs and checks
 * that the conversation goes on. Each test gets a temporary working folder, which is removed once
 * the host has ended.
 */
import { type ChildProcess, execFileSync, spawn } from "node:child_process";
import { mkdtempSync, rmSync, symlinkSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { expect, test } from "@playwright/test";
import { freePort } from "../../host/freePort";
import { Chat } from "../chat/Chat";

test.skip(process.platform === "win32", "It's looked for with pgrep.");

let folder: string;
let main: ChildProcess;

test.beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "tessor-")); // for its `.local`
  // The host runs in the new folder but still needs the built app and the packages, so both are
  // linked into it.
  for (const name of ["dist", "node_modules"]) symlinkSync(resolve(name), join(folder, name));
});

test.afterEach(async () => {
  // Listens before the kill, so that the exit can't be missed; the folder goes only afterwards.
  const ended = new Promise((end) => main.on("exit", end));
  main.kill();
  await ended;
  rmSync(folder, { recursive: true });
});

test("a fault that ends the host costs nobody more than a moment", async ({ page }) => {
  const port = await freePort();
  const program = ["--import", "tsx", resolve("host/main.ts")];
  main = spawn(process.execPath, program, { cwd: folder, env: { ...process.env, PORT: String(port) } });
  // The first output is taken as the sign that the host is ready.
  await new Promise((begun) => main.stdout!.once("data", begun));
  const chat = new Chat(page);
  await page.goto(`http://localhost:${port}`);
  await chat.signIn();
  const offer = page.getByRole("dialog", { name: "Turn on notifications?" });
  await page.addLocatorHandler(offer, () => offer.getByRole("button", { name: "Not now" }).tap());
  await chat.send("What is tea?");
  await chat.answered("What is tea?");

  // Finds the child of `main` by its command line and kills only that one; `main` lives on, and
  // its next output marks the new start.
  process.kill(Number(execFileSync("pgrep", ["-P", String(main.pid), "-f", "host.process"])), "SIGKILL");
  await new Promise((begun) => main.stdout!.once("data", begun));
  await chat.send("And what is coffee?");
  await chat.answered("And what is coffee?");
  // Two questions and two answers: nothing was lost or doubled.
  await expect(chat.messages).toHaveCount(4);
});
