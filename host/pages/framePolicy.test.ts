import { expect, test } from "vitest";
import { letsEmbed, translateMeta, translatePolicy } from "./framePolicy";

const place = { origin: "https://a.test", own: "http://n.p", names: "http://*.p", nonce: "N" };

test.each([
  ["font-src 'self'; report-uri /r", "font-src 'self' https://a.test http://n.p/_host/"],
  ["img-src *.test; frame-ancestors x", "img-src *.test 'self' http://n.p/_host/ data:"],
  ["script-src 'none'", "script-src 'nonce-N' http://n.p/_host/"],
  ["script-src 'unsafe-inline' b.test", "script-src 'unsafe-inline' b.test http://n.p/_host/"],
  ["script-src 'unsafe-inline' 'nonce-x'", "script-src 'unsafe-inline' 'nonce-x' 'nonce-N' http://n.p/_host/"],
  [
    "default-src b.test",
    "default-src b.test http://n.p/_host/; script-src b.test 'nonce-N' http://n.p/_host/; " +
      "connect-src b.test http://n.p/_host/ ws://n.p/_host/; img-src b.test http://n.p/_host/ data:; frame-src b.test http://*.p",
  ],
])("the policy %j becomes %j", (policy, translated) => {
  expect(translatePolicy(policy, place)).toBe(translated);
});

test.each([
  [{}, true],
  [{ "x-frame-options": "DENY" }, false],
  [{ "x-frame-options": "SAMEORIGIN" }, false],
  [{ "x-frame-options": "DENY", "content-security-policy": "img-src x; frame-ancestors 'self' *.b.test" }, true],
  [{ "content-security-policy": "frame-ancestors https://a.test, frame-ancestors *" }, false],
])("a site with %j lets its own page within another one embed it: %s", (headers, isLet) => {
  expect(letsEmbed(headers, "https://a.test", ["https://a.test", "https://x.b.test"])).toBe(isLet);
});

test("a policy in a tag counts the same, and other tags stay", () => {
  const tag = (name: string) => ({
    name: "meta",
    attributes: new Map([
      ["http-equiv", name],
      ["content", `img-src 'self'`],
    ]),
  });
  expect(translateMeta(tag("Content-Security-Policy"), place)).toContain(
    `content="img-src 'self' https://a.test http://n.p/_host/ data:"`,
  );
  expect(translateMeta(tag("x"), place)).toBeUndefined();
});
