import { createHash } from "node:crypto";
import { startThread } from "../../../service/startThread";
import type rewriteBytes from "./rewriteScript.thread";

/** All lengths are in letters. */
const longest = 5_000_000;
const mostKept = 50_000_000;
/** A script that takes longer goes as it is. */
const longestWait = 5_000;
/** All others wait for it, and some are made to take hours. */
const longestWork = 15_000;

/** Changes the scripts of other people's pages as `rewriteScript` says, and keeps them for whoever comes next. */
export class RewrittenScripts {
  readonly #rewrite = startThread<typeof rewriteBytes>(
    new URL("rewriteScript.thread.ts", import.meta.url),
    longestWork,
  );
  readonly #kept = new Map<string, { readonly length: number; readonly script: Promise<string> }>();
  #size = 0;

  async of(source: string): Promise<string> {
    if (source.length > longest) return source;
    const digest = createHash("sha256").update(source).digest("base64");
    const late = new Promise<string>((resolve) => setTimeout(resolve, longestWait, source).unref());
    return Promise.race([this.#kept.get(digest)?.script ?? this.#keep(digest, source), late]);
  }

  /** Also what comes too late for the first who asks. */
  #keep(digest: string, source: string): Promise<string> {
    // What can't be read is no script, or newer than the host.
    const script = this.#rewrite(source).catch(() => source);
    this.#kept.set(digest, { length: source.length, script });
    this.#size += source.length;
    for (const [oldest, { length }] of this.#kept) {
      if (this.#size <= mostKept) break;
      this.#kept.delete(oldest);
      this.#size -= length;
    }
    return script;
  }
}
