/*
 * Checks what `call` makes of a page's answer: the text it resolves with, or the error it rejects
 * with.
 */
import { expect, test } from "vitest";
import { PageCalls } from "./PageCalls";

type Result = Parameters<PageCalls["take"]>[0];

/** Calls a page that answers so. */
function ask(result: Partial<Result> | undefined): Promise<string> {
  const calls: PageCalls = new PageCalls(() => {
    // A new `PageCalls` numbers its first call 1, so the answer must carry 1 to be matched. No
    // result stands for a page that ends with the call still open.
    queueMicrotask(() => (result ? calls.take({ type: "result", call: 1, ...result }) : calls.end()));
  });
  return calls.call("getPageDetail", []);
}

const data = (value: unknown) => ({ value: JSON.stringify({ code: 0, data: value, msg: null }) });

test.each([
  [data({ a: 1 }), '{"a":1}'],
  [data("x"), "x"],
  [data(null), "null"],
])("a page's %j is %s", async (result, answer) => {
  expect(await ask(result)).toBe(answer);
});

test.each([
  [{ value: '{"code":1,"data":"","msg":"busy"}' }, "busy"],
  [{ error: "no such bridge" }, "no such bridge"],
  [{}, "call js empty result"],
  [undefined, "call js empty result"], // the page has gone
])("a page's %j fails with %s", async (result, message) => {
  await expect(ask(result)).rejects.toThrow(message);
});
