/*
 * Runs `streamTitle` over a faked stream of two pieces without an end mark, and checks the last
 * title it yields.
 */
import { expect, test } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { streamTitle } from "./streamTitle";

test.each([
  ["whole where its stream ends without an end mark", undefined, true],
  ["not whole where its stream breaks off", new Error("lost"), false],
])("a title is %s", async (_, error, expected) => {
  registerFakeServices();
  async function* events() {
    yield { item: { text: "Green " } };
    yield { item: { text: "tea" } };
    // An event without an item makes `streamTitle` return at once, so the last yield stays the one
    // with `isWhole: false`.
    if (error) yield { error };
  }
  replaceService("streamingApiClient", () => ({ streamRequest: events }) as never);
  let last: unknown;
  for await (const title of streamTitle("c1")) last = title;
  expect(last).toEqual({ title: "Green tea", isWhole: expected });
});
