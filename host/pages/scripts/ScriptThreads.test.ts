import { gzipSync } from "node:zlib";
import { expect, test } from "vitest";
import { ScriptThreads } from "./ScriptThreads";

test("a site whose scripts take hours keeps only itself waiting, until they are ended", async () => {
  const threads = new ScriptThreads();
  // For each of these pieces an end is looked for in all that follows.
  const endless = gzipSync(`top;${"f`\\u{`;".repeat(200_000)}${" ".repeat(20_000_000)}`);
  const owner = { person: "a", site: "hostile" };
  const ended = Array.from({ length: 3 }, () => threads.change({ bytes: endless, coding: "gzip" }, owner));
  let hasEnded = false;
  const all = Promise.allSettled(ended).finally(() => {
    hasEnded = true;
  });
  const changed = await threads.change({ bytes: Buffer.from("top") }, { ...owner, site: "honest" });
  expect(Buffer.from(changed as Uint8Array).toString()).toMatch(/\$real\.top$/);
  expect(hasEnded).toBe(false);
  expect((await all).map(({ status }) => status)).toEqual(["rejected", "rejected", "rejected"]);
});

test("a short script's change brings no other memory along, which would stay with it", async () => {
  const change = await new ScriptThreads().change({ bytes: Buffer.from("top") }, { person: "a", site: "shop" });
  const { buffer, length } = change as Uint8Array;
  expect(buffer.byteLength).toBe(length);
});
