import { expect, test } from "vitest";
import { rewriteScript } from "./rewriteScript";

test.each([
  [
    "if (top !== self) top.location = location.href",
    "if (_$real.top !== self) _$real.of(_$real.top).location = _$real.location.href",
  ],
  ["a.top + a['location'].b + a.x", "_$real.of(a).top + _$real.of(a)['location'].b + a.x"],
  ["a?.b.location.href", "_$real.of(a?.b)?.location.href"],
  ["a?.[b]['top'].c", "_$real.of(a?.[b])?.['top'].c"],
  ["a?.b?.top", "_$real.of(a?.b)?.top"],
  ["(a, b).top", "_$real.of((a, b)).top"],
  ["new a.top.B(1)", "new (_$real.of(a).top.B)(1)"],
  ["frame.postMessage(1, '*')", "_$real.to(frame).postMessage(1, '*')"],
  [
    "x = { location, top: 1, top() {}, [top]: top }",
    "x = { location:_$real.location, top: 1, top() {}, [_$real.top]: _$real.top }",
  ],
  ["({ top } = x)", "({ top:_$real.top } = x)"],
  ["function f(top, { a: location }) { return top + location }", undefined],
  ["function f(a = top) { return () => a }", "function f(a = _$real.top) { return () => a }"],
  ["function f() { g(top); { let top } }", undefined],
  ["try {} catch (top) { top }", undefined],
  ["top: for (;;) break top", undefined],
  [
    "class A { top = location; #top; static location() { super.top } }",
    "class A { top = _$real.location; #top; static location() { super.top } }",
  ],
  ["const text = 'location'; // top", undefined],
  ["eval(text); (0, eval)(text)", "eval(_$real.code(text)); (0, _$real.eval)(text)"],
  [
    "import('./a.js'); import(a); import.meta.url",
    "import('./a.js'); import(_$real.own(a)); _$real.told(import.meta.url)",
  ],
  [
    "with (top) { location = eval(top.a.top); top(location) }",
    "with (_$real.top) { location = eval(_$real.code(_$real.of(_$real.found(top).a).top)); top(_$real.found(location)) }",
  ],
  [
    "with (a) { ({ top } = { top }); a.top = 1; (top => top)() }",
    "with (a) { ({ top } = { top:_$real.found(top) }); _$real.of(a).top = 1; (top => top)() }",
  ],
  ["return top", "return _$real.top"],
])("%s", (source, expected) => {
  expect(rewriteScript(source).replace(/^self\._\$real\|\|.*?\}\);/, "")).toBe(expected ?? source);
});

test("the bridge's stand-in comes behind what must be first", () => {
  expect(rewriteScript("'use strict'; top")).toMatch(/^'use strict';;self.*\}\); _\$real.top$/);
  expect(rewriteScript("#!x\nimport a from 'top'; a(top); await 0")).toMatch(
    /^#!x\nself.*\}\);import a from 'top'; a\(_\$real.top\)/,
  );
  expect(() => rewriteScript("top is no code")).toThrow();
});

test("a large script takes no longer than its length wants", () => {
  const functions = Array.from({ length: 10_000 }, (_, at) => `function f${at}(a) { return a }`).join("\n");
  expect(rewriteScript(`(() => { ${functions} top })()`)).toMatch(/_\$real\.top \}\)\(\)$/);
});
