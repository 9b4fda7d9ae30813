import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { Profiles } from "./Profiles";
import { Seal } from "./Seal";

vi.mock("node:fs", async (original) => {
  const files = await original<typeof import("node:fs")>();
  return { ...files, readFileSync: vi.fn(files.readFileSync) };
});

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), "profiles-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test("what could not be written is written later", async () => {
  const folder = newFolder();
  const told = vi.spyOn(console, "error").mockReturnValue();
  const inTheWay = join(folder, "ada");
  writeFileSync(inTheWay, "");
  const profiles = new Profiles(new Seal("kept"), folder);
  const { id } = profiles.findOrMake("ada/phone");
  await expect.poll(() => told).toHaveBeenCalledOnce();
  rmSync(inTheWay);
  await profiles.close();
  expect(new Profiles(new Seal("kept"), folder).find("ada/phone")?.id).toBe(id);
});

test("logins that can't be read for a moment are still there afterwards", async () => {
  const [seal, folder] = [new Seal("kept"), newFolder()];
  const former = new Profiles(seal, folder);
  const { id } = former.findOrMake("ada/phone");
  await former.close();

  const profiles = new Profiles(seal, folder);
  vi.mocked(readFileSync).mockImplementationOnce(() => {
    throw Object.assign(new Error("too many open files"), { code: "EMFILE" });
  });
  expect(() => profiles.findOrMake("ada/phone")).toThrow();
  expect(profiles.findOrMake("ada/phone").id).toBe(id);
});

test("what was removed is not found again, also while its file is still there", async () => {
  const folder = newFolder();
  const seal = new Seal("secret");
  const former = new Profiles(seal, folder);
  former.findOrMake("ada/phone");
  await former.close();

  const profiles = new Profiles(seal, folder);
  expect(profiles.find("ada/phone")).toBeDefined();
  profiles.remove("ada");
  expect(profiles.find("ada/phone")).toBeUndefined();
  const { id } = profiles.findOrMake("ada/phone");
  await profiles.close();
  expect(new Profiles(seal, folder).find("ada/phone")?.id).toBe(id);
});

test("all strangers' cookies together have a bound, and a network with few profiles keeps them", () => {
  const profiles = new Profiles(new Seal("secret"), undefined);
  const { id } = profiles.findOrMake("nobody-10.0.0.1/a");
  const lines = Array.from({ length: 180 }, () => "c=".padEnd(4000));
  const names = Array.from({ length: 2000 }, (_, at) => `nobody-10.0.1.${at % 20}/${at}`);
  for (const name of names) profiles.cookiesChanged(name, lines);
  expect(names.filter((name) => profiles.find(name)).length).toBeLessThan(800);
  expect(profiles.find("nobody-10.0.0.1/a")?.id).toBe(id);
});

test("a profile that has had to make room is found again, also while it's still being written", async () => {
  const profiles = new Profiles(new Seal("secret"), newFolder());
  const { id } = profiles.findOrMake("ada/phone");
  for (let at = 0; at < 200; at++) profiles.findOrMake(`ada/${at}`);
  expect(profiles.find("ada/phone")?.id).toBe(id);
  await profiles.close();
});
