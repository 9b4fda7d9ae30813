import { createHash } from "node:crypto";
import type { IncomingMessage } from "node:http";
import { bufferUpTo } from "../bodies";
import { heldBytes } from "../HeldBytes";
import { type PageSite, personOf, topOf } from "../PageSites";
import type { Script, ScriptChange } from "./changeScript";
import { mayChange } from "./rewriteScript";
import { type ScriptOwner, ScriptThreads } from "./ScriptThreads";

/** All sizes are in bytes. */
const longestFile = 30 * 2 ** 20;
const mostKept = 100 * 2 ** 20;
/** What each change takes beside its bytes. */
const entrySize = 200;

/** Changes the scripts of other people's pages as `rewriteScript` says, and keeps the results for the next pages. */
export class RewrittenScripts {
  readonly #threads = new ScriptThreads();
  readonly #kept = new Map<string, ScriptChange>();
  #size = 0;

  /** A script that stands in a page of `site`. */
  async inPage(source: Buffer, site: PageSite): Promise<Uint8Array> {
    const change = mayChange(source.toString("latin1")) && (await this.#change({ bytes: source }, scriptOwnerOf(site)));
    return change instanceof Uint8Array ? change : source;
  }

  /** A file for a page of `site`, packed as `coding` says. Fails when its content isn't what the page expects. */
  async file(
    answer: IncomingMessage,
    digests: string,
    site: PageSite,
  ): Promise<{ readonly body: Uint8Array; readonly coding: string }> {
    const coding = (answer.headers["content-encoding"] ?? "").toLowerCase();
    const owner = scriptOwnerOf(site);
    const hold = heldBytes.of(owner.person);
    try {
      const bytes = await bufferUpTo(longestFile, answer, hold);
      const change = await this.#change({ bytes, coding, digests }, owner);
      if (change === "refused") throw new Error("The script isn't what the page expects");
      return change ? { body: change, coding: "gzip" } : { body: bytes, coding };
    } finally {
      hold(0);
    }
  }

  async #change(script: Script, owner: ScriptOwner): Promise<ScriptChange> {
    const { bytes, ...told } = script;
    const key = createHash("sha256").update(JSON.stringify(told)).update(bytes).digest("base64");
    if (this.#kept.has(key)) return this.#keep(key, this.#kept.get(key));
    try {
      // Another request for the same script doesn't wait for this one, which may stand behind its owner's long ones.
      return this.#keep(key, await this.#threads.change(script, owner));
    } catch {
      return script.digests ? "refused" : undefined;
    }
  }

  #keep(key: string, change: ScriptChange): ScriptChange {
    if (this.#kept.delete(key)) this.#size -= sizeOf(change);
    this.#kept.set(key, change);
    this.#size += sizeOf(change);
    for (const [oldest, former] of this.#kept) {
      if (this.#size <= mostKept) break;
      this.#kept.delete(oldest);
      this.#size -= sizeOf(former);
    }
    return change;
  }
}

const sizeOf = (change: ScriptChange) => entrySize + (change?.length ?? 0);

const scriptOwnerOf = (site: PageSite): ScriptOwner => ({ person: personOf(site), site: topOf(site).origin });
