/*
 * Checks that leading bytes decide a blob's type, and that its own type remains when they match
 * nothing.
 */
import { expect, test } from "vitest";
import { photoTypeOf } from "./photoTypeOf";

test("a file is known by its first bytes where its storage has no name for it", async () => {
  const typeOf = (head: string) => photoTypeOf(new Blob([head], { type: "application/octet-stream" }));
  // Any four characters may precede "ftyp".
  const heads = ["\0\0\0 ftypisom", "\0\0\0\x18ftypmp42", "\0\0\0\x18ftypheic", "GIF89a", "plain"];
  const types = ["video/mp4", "video/mp4", "image/heic", "image/gif", "application/octet-stream"];
  expect(await Promise.all(heads.map(typeOf))).toEqual(types);
});
