import { isUtf8 } from "node:buffer";
import { createHash } from "node:crypto";
import { brotliDecompressSync, gunzipSync, gzipSync, inflateSync, type ZlibOptions } from "node:zlib";
import { rewriteScript } from "./rewriteScript";

export interface Script {
  readonly bytes: Uint8Array;
  /** How a file is packed, by its header. What stands in a page has none, and stays unpacked. */
  readonly coding?: string | undefined;
  /** What the page expects, as in the `integrity` of its tag. */
  readonly digests?: string | undefined;
}

/** Packed bytes take the place of a file's. Undefined is a script that goes as it is. */
export type ScriptChange = Uint8Array | "refused" | undefined;

/** In bytes, unpacked. There must be room for one in each thread, several times over. */
const longest = 50_000_000;

const unpackers: Readonly<Record<string, (bytes: Uint8Array, options: ZlibOptions) => Buffer>> = {
  "": (bytes) => Buffer.from(bytes),
  br: brotliDecompressSync,
  deflate: inflateSync,
  gzip: gunzipSync,
  "x-gzip": gunzipSync,
};

export function changeScript({ bytes, coding, digests }: Script): ScriptChange {
  const content = unpacked(bytes, coding);
  if (digests && !(content && fits(content, digests))) return "refused";
  // latin1 stands for every encoding that has ASCII in it.
  const encoding = content && isUtf8(content) ? "utf8" : "latin1";
  const source = content?.toString(encoding) ?? "";
  const changed = rewritten(source);
  if (changed === source) return undefined;
  const result = Buffer.from(changed, encoding);
  return coding === undefined ? result : gzipSync(result, { level: 4 });
}

function unpacked(bytes: Uint8Array, coding = ""): Buffer | undefined {
  try {
    return unpackers[coding]?.(bytes, { maxOutputLength: longest });
  } catch {
    return undefined;
  }
}

/** What can't be read is no script, or newer than the host. */
function rewritten(source: string): string {
  try {
    return rewriteScript(source);
  } catch {
    return source;
  }
}

/** As browsers check it: by the strongest digests, of which one must be right. */
function fits(content: Buffer, digests: string): boolean {
  const told = Array.from(digests.matchAll(/(?<!\S)(sha(?:256|384|512))-([\w+/-]+)/gi), ([, kind, digest]) => {
    return { kind: kind!.toLowerCase(), digest: Buffer.from(digest!, "base64") };
  });
  const [strongest] = told
    .map(({ kind }) => kind)
    .sort()
    .reverse();
  if (!strongest) return true;
  const right = createHash(strongest).update(content).digest();
  return told.some(({ kind, digest }) => kind === strongest && digest.equals(right));
}
