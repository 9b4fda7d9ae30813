/*
 * Sends the same few methods through both bridges of `answerPageCall` and compares the forms of
 * their answers. The first gives bare values, and null for whatever goes wrong. The second gives
 * JSON text with a code, or undefined when the call itself breaks. The last table checks that the
 * site is judged before any method is looked up.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { declareAreas, replaceService } from "../../foundation/services";
import { answerPageCall } from "./answerPageCall";
import type { PageCall } from "./frameMessages";
import type { PageView } from "./neighbours";

vi.mock("../../foundation/startRecord", () => ({
  startRecord: () => ({
    trustedDomains: [".tessor.example", ".localhost"],
    localService: true,
    publicHosts: { production: { web: "http://localhost:3000" } },
  }),
}));

/**
 * `add` gives 0 without arguments, `wait` resolves to undefined, which both bridges turn into
 * null, and `fail` throws.
 */
const methods = {
  add: ({ one = 0, two = 0 }: { one?: number; two?: number }) => one + two,
  wait: async () => {},
  fail: () => {
    throw new Error("broken");
  },
};
beforeEach(() => {
  // `answerPageCall` awaits `loadArea` before it reads the methods. The loader has nothing to do,
  // since the next line puts them in place.
  declareAreas(async () => {});
  replaceService("pageMethods", () => ({ JSBridge: methods, TessorJSBridge: methods }) as never);
});

/**
 * "no call" is still valid JSON once stringified, so it fails when the record is read, not when
 * the text is parsed.
 */
const ask = (type: PageCall["type"], request: unknown, site = "https://www.tessor.example") =>
  answerPageCall({ type, call: 1, request: JSON.stringify(request) }, site, { own: () => "here" }, {} as PageView);

// `toString` is inherited, not the object's own, so `Object.hasOwn` keeps pages from reaching it.
test.each([
  [{ apiName: "add", data: { one: 1, two: 2 } }, 3],
  [{ apiName: "own" }, "here"],
  [{ apiName: "wait", data: null }, null],
  [{ apiName: "toString" }, null],
  [{ apiName: "add", data: "text" }, null],
  [{ apiName: "fail" }, null],
  ["no call", null],
])("the first bridge answers %j with %j", async (request, reply) => {
  expect(await ask("JSBridge", request)).toEqual(reply);
});

const reply = (code: number, data: unknown, msg: string | null = null) => JSON.stringify({ code, data, msg });

// An argument may be an object or its JSON text; an array counts as neither and gives -2. The last
// two rows throw inside the bridge, and the outer catch makes undefined of that.
test.each([
  [{ method: "add", args: [{ one: 1, two: 2 }] }, reply(0, 3)],
  [{ method: "add", args: ['{"one":1}'] }, reply(0, 1)],
  [{ method: "wait", args: [] }, reply(0, null)],
  [{ method: "toString", args: [] }, reply(-1, "", "method not found")],
  [{ method: "add", args: ["text"] }, reply(-2, "", "method parameter invalid")],
  [{ method: "add", args: [[1]] }, reply(-2, "", "method parameter invalid")],
  [{ method: "fail", args: [] }, undefined],
  ["no call", undefined],
])("the second bridge answers %j with %s", async (request, answer) => {
  expect(await ask("TessorJSBridge", request)).toBe(answer);
});

test.each([
  ["https://tessor.example", true],
  ["http://localhost:3000", true],
  ["http://localhost:4000", false], // another program on this machine
  ["http://www.tessor.example", false],
  ["https://nottessor.example", false],
])("a page of %s may call: %s", async (site, isTrusted) => {
  // An accepted call without data adds 0 and 0, so 0 can be told from the null of a refusal.
  expect(await ask("JSBridge", { apiName: "add" }, site)).toBe(isTrusted ? 0 : null);
  expect(await ask("TessorJSBridge", { method: "?" }, site)).toContain(isTrusted ? "not found" : "untrusted origin");
});
