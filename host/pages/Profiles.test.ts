import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { expect, onTestFinished, test, vi } from "vitest";
import { Profiles } from "./Profiles";
import { Seal } from "./Seal";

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
  await wait(1100);
  expect(told).toHaveBeenCalledOnce();
  rmSync(inTheWay);
  await profiles.close();
  expect(new Profiles(new Seal("kept"), folder).find("ada/phone")?.id).toBe(id);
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
