import { expect, test } from "vitest";
import { MovedDigests } from "./movedDigests";

test("where workers hear of digests, a module keeps its address and needs no import map", () => {
  const digests = new MovedDigests(new URL("https://shop.test/"), "", true);
  const attributes = new Map(Object.entries({ type: "module", src: "a.js", integrity: "sha256-a sha384-b" }));
  expect(digests.inTag({ name: "script", attributes })).toBe(
    '<script type="module" src="a.js" integrity="host-sha256-a host-sha384-b">',
  );
  const map = { imports: { a: "/a.js" }, integrity: { "/a.js": "sha256-a" } };
  expect(JSON.parse(digests.inMap(JSON.stringify(map)))).toEqual({ ...map, integrity: { "/a.js": "host-sha256-a" } });
});

test("a map that would hold up everybody's pages stays as it is", () => {
  const digests = new MovedDigests(new URL("https://shop.test/"), "", false);
  const map = `{ "imports": { "a": "/${"a".repeat(100_000)}" } }`;
  expect(digests.inMap(map)).toBe(map);
});
