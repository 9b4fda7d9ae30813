/*
 * Checks that guarding turns assignments to the window's location into calls of $go and leaves the
 * results of loops as they were.
 */
import { expect, test } from "vitest";
import { guardScript } from "./guardScript";

test("ways to another page lead to the stage", () => {
  const source =
    "location.href = ('a'); window.location = b; self.location.hash = `#c`; user.location = d; location = e";
  expect(guardScript(source, "script")).toBe(
    "$go(false,('a')); $go(false,b); $go(true,`#c`); user.location = d; location = e",
  );
});

// In the first row the nested loops bring n to 4 and the last one to 9. The final row can't be
// parsed, so it must come back unchanged and throw.
test.each([
  ["script", "let n = 0; for (const a of [1, 2]) for (let i = 0; i < 2; i++) n++; do n++; while (n < 9) n", 9],
  ["script", "let s = ''; outer: for (const k in { a: 1, b: 2 }) { while (true) { s += k; continue outer } } s", "ab"],
  ["handler", "while (true) return", undefined],
  ["script", "this is no script", undefined],
] as const)("a %s with guarded loops does what it did: %s", (kind, source, result) => {
  const guarded = guardScript(source, kind);
  let rounds = 0;
  // eval returns a script's last value, while a handler needs a function body for its return.
  const run = () => new Function("$round", kind === "handler" ? guarded : `return eval(${JSON.stringify(guarded)})`);
  if (source === guarded) return expect(run()).toThrow();
  expect(run()(() => rounds++)).toBe(result);
  expect(rounds).toBeGreaterThan(0);
});
