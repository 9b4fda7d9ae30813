import { createHash } from "node:crypto";
import { brotliCompressSync, gunzipSync, gzipSync } from "node:zlib";
import { expect, test } from "vitest";
import { changeScript } from "./changeScript";

const digest = (kind: string, text: string) => `${kind}-${createHash(kind).update(text).digest("base64")}`;

test("names and spaces beyond ASCII are read, in files as they are packed", () => {
  const bytes = Buffer.from("\ufeffconst größe = '大';\u00a0größe + top");
  const changed = /größe = '大';\u00a0größe \+ _\$real\.top$/;
  expect(String(changeScript({ bytes }))).toMatch(changed);
  for (const [coding, packed] of [
    ["", bytes],
    ["gzip", gzipSync(bytes)],
    ["br", brotliCompressSync(bytes)],
  ] as const) {
    expect(String(gunzipSync(changeScript({ bytes: packed, coding }) as Uint8Array))).toMatch(changed);
  }
  expect(changeScript({ bytes, coding: "zstd" })).toBeUndefined();
});

test.each([
  ["right", digest("sha384", "stop"), undefined],
  ["right, in the letters of addresses", digest("sha256", "stop").replaceAll("+", "-").replaceAll("/", "_"), undefined],
  ["one of several", `${digest("sha256", "other")} ${digest("sha256", "stop")}?x`, undefined],
  ["only the weaker one", `${digest("sha256", "stop")} ${digest("sha512", "other")}`, "refused"],
  ["wrong", digest("sha256", "other"), "refused"],
  ["of an unknown kind", "md5-abc", undefined],
])("a digest that is %s", (_, digests, expected) => {
  expect(changeScript({ bytes: gzipSync("stop"), coding: "gzip", digests })).toBe(expected);
});
