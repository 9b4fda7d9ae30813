import { expect, test } from "vitest";
import { rewriteScript } from "./rewriteScript";

test.each([
  [
    "if (top !== self) top.location = location.href",
    "if ($real.top !== self) $real.of($real.top).location = $real.location.href",
  ],
  ["a.top + a['location'].b + a.x", "$real.of(a).top + $real.of(a)['location'].b + a.x"],
  ["a?.b.location.href", "$real.of(a?.b)?.location.href"],
  ["a?.[b]['top'].c", "$real.of(a?.[b])?.['top'].c"],
  ["a?.b?.top", "$real.of(a?.b)?.top"],
  ["(a, b).top", "$real.of((a, b)).top"],
  ["new a.top.B(1)", "new ($real.of(a).top.B)(1)"],
  ["frame.postMessage(1, '*')", "$real.to(frame).postMessage(1, '*')"],
  [
    "x = { location, top: 1, top() {}, [top]: top }",
    "x = { location:$real.location, top: 1, top() {}, [$real.top]: $real.top }",
  ],
  ["({ top } = x)", "({ top:$real.top } = x)"],
  ["function f(top, { a: location }) { return top + location }", undefined],
  ["function f(a = top) { return () => a }", "function f(a = $real.top) { return () => a }"],
  ["function f() { g(top); { let top } }", undefined],
  ["try {} catch (top) { top }", undefined],
  ["top: for (;;) break top", undefined],
  [
    "class A { top = location; #top; static location() { super.top } }",
    "class A { top = $real.location; #top; static location() { super.top } }",
  ],
  ["const text = 'location'; // top", undefined],
  ["eval(text); (0, eval)(text)", "eval($real.code(text)); (0, $real.eval)(text)"],
  [
    "import('./a.js'); import(a); import.meta.url",
    "import('./a.js'); import($real.own(a)); $real.told(import.meta.url)",
  ],
  ["with (top) location = eval(top.a.top)", "with ($real.top) location = eval($real.of($real.of(top).a).top)"],
  ["return top", "return $real.top"],
])("%s", (source, expected) => {
  expect(rewriteScript(source).replace(/^self\.\$real\|\|.*?\}\);/, "")).toBe(expected ?? source);
});

test("the bridge's stand-in comes behind what must be first", () => {
  expect(rewriteScript("'use strict'; top")).toMatch(/^'use strict';;self.*\}\); \$real.top$/);
  expect(rewriteScript("#!x\nimport a from 'top'; a(top); await 0")).toMatch(
    /^#!x\nself.*\}\);import a from 'top'; a\(\$real.top\)/,
  );
  expect(() => rewriteScript("top is no code")).toThrow();
});

test("what is put in ends no attribute that the code may stand in", () => {
  const code = "eval(a); top.postMessage(location.b); const { location: c } = window; import(d); new top.e()";
  expect(rewriteScript(code)).toMatch(/^[^"']*\$real[^"']*$/);
});

test("a large script takes no longer than its length wants", () => {
  const functions = Array.from({ length: 10_000 }, (_, at) => `function f${at}(a) { return a }`).join("\n");
  expect(rewriteScript(`(() => { ${functions} top })()`)).toMatch(/\$real\.top \}\)\(\)$/);
});
