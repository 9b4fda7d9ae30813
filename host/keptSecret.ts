import { randomBytes } from "node:crypto";
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

/** A secret that a restart finds again. Where nothing can be written there is none. */
export function keptSecret(file: string): string | undefined {
  try {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, randomBytes(32).toString("hex"), { flag: "wx", mode: 0o600 });
  } catch {} // it is there already
  try {
    return readFileSync(file, "utf8") || undefined;
  } catch {
    return undefined;
  }
}
