/*
 * Tables of inputs and results pin down how hosts and addresses are judged: which host names pass,
 * what address a path becomes, which pages may show inside the app, and what a link for another
 * app turns into. All of it runs on a mocked start record and fake services. The tests change
 * `host` and `account` to switch conditions midway.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { isTrustedHost } from "../../foundation/requests/isTrustedHost";
import { isShownInApp } from "./isShownInApp";
import { outsideAddressOf } from "./openOutside";
import { type WebPageArgs, webPageAddress } from "./webPageAddress";

/**
 * Vitest moves `vi.mock` above the imports, so the object its factory reads must be hoisted too.
 */
const host = vi.hoisted(() => ({ foreignPages: false }));
vi.mock("../../foundation/startRecord", () => ({
  // The record is built at each call, so a new value of `host.foreignPages` counts from the next
  // call on.
  startRecord: () => ({
    trustedDomains: [".tessor.example"],
    publicHosts: { production: { api: "api.tessor.example", web: "tessor.example" }, development: {} },
    foreignPages: host.foreignPages,
  }),
}));

let account = registerFakeServices();
beforeEach(() => {
  account = registerFakeServices();
});

test.each([
  ["tessor.example", true],
  ["WWW.Tessor.Example", true],
  ["nottessor.example", false],
  ["tessor.example.evil", false],
  ["", false],
])("the host %j is trusted: %j", (host, trusted) => {
  expect(isTrustedHost(host)).toBe(trusted);
});

// The caller's own `locale` gives way to "en", and "1&2" becomes `1%262` so that it stays one
// value. Two leading slashes remain a path on the service's host instead of naming another host. A
// given `url` wins over the path and gets no locale.
test.each<[string | undefined, WebPageArgs, string]>([
  ["/privacy", {}, "https://tessor.example/privacy?locale=en"],
  ["terms", { queryParameters: { locale: "de", x: "1&2" } }, "https://tessor.example/terms?locale=en&x=1%262"],
  [undefined, {}, "https://tessor.example/404?locale=en"],
  ["//evil.example/login", {}, "https://tessor.example//evil.example/login?locale=en"],
  ["/terms", { url: "https://help.tessor.example/a" }, "https://help.tessor.example/a"],
])("the path %j with %j opens %s", (path, args, address) => {
  expect(webPageAddress(path, args)).toBe(address);
});

test("the host shows its own pages to everybody, and others where it can to signed-in users", () => {
  const shown = () =>
    ["https://tessor.example/terms", "https://api.tessor.example/", "https://elsewhere.example/"].map((address) =>
      isShownInApp(new URL(address)),
    );
  expect(shown()).toEqual([true, false, false]);
  host.foreignPages = true;
  expect(shown()).toEqual([true, true, true]);
  // The flag is still on here, so this shows that it does nothing without a session.
  account.sessionMark = undefined;
  expect(shown()).toEqual([true, false, false]);
});

// For an intent, the scheme comes from the part behind `#Intent` and the rest of that part is
// dropped. Undefined means that no address comes of the link.
test.each([
  ["market://details?id=a.b", "https://play.google.com/store/apps/details?id=a.b"],
  ["vnd.youtube:abc", "https://www.youtube.com/watch?v=abc"],
  ["vnd.youtube://abc?t=1", "https://www.youtube.com/watch?v=abc"],
  ["intent://m.example/a?b=c#Intent;scheme=https;package=x;end", "https://m.example/a?b=c"],
  ["mailto:a@b.example", undefined],
  ["javascript:alert(1)", undefined],
])("%s leads to %s outside", (link, address) => {
  expect(outsideAddressOf(link)).toBe(address);
});
