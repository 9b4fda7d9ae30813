import { isUtf8 } from "node:buffer";
import { rewriteScript } from "./rewriteScript";

/** A script comes and goes as bytes, one a letter. Most are UTF-8, whose names and spaces are no code when read so. */
export default function rewriteBytes(source: string): string {
  const bytes = Buffer.from(source, "latin1");
  if (!isUtf8(bytes) || bytes.toString("latin1") !== source) return rewriteScript(source);
  return Buffer.from(rewriteScript(bytes.toString())).toString("latin1");
}
