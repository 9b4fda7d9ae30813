import { randomBytes } from "node:crypto";
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

/** A secret that a restart finds again. Where nothing can be written there is none. */
export function keptSecret(file: string): string | undefined {
  const kept = read(file);
  if (kept) return kept;
  try {
    mkdirSync(dirname(file), { recursive: true });
    if (kept === "") rmSync(file); // the disk was full
    writeFileSync(file, randomBytes(32).toString("hex"), { flag: "wx", mode: 0o600 });
  } catch {} // another host may have been quicker
  return read(file) || undefined;
}

function read(file: string): string | undefined {
  try {
    return readFileSync(file, "utf8").trim();
  } catch {
    return undefined;
  }
}
