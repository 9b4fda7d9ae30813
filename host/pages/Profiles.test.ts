import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { expect, onTestFinished, test, vi } from "vitest";
import { Profiles } from "./Profiles";
import { Seal } from "./Seal";

test("what couldn't be written is written later", async () => {
  const folder = mkdtempSync(join(tmpdir(), "pages-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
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
