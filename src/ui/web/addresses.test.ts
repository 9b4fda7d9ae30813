import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { isTrustedHost } from "./isTrustedHost";
import { type WebPageArgs, webPageAddress } from "./webPageAddress";

vi.mock("../../foundation/startRecord", () => ({
  startRecord: () => ({ trustedDomains: [".tessor.example"], publicHosts: { production: { web: "tessor.example" } } }),
}));
beforeEach(() => void registerFakeServices());

test.each([
  ["tessor.example", true],
  ["WWW.Tessor.Example", true],
  ["nottessor.example", false],
  ["tessor.example.evil", false],
  ["", false],
])("the host %j is trusted: %j", (host, trusted) => {
  expect(isTrustedHost(host)).toBe(trusted);
});

test.each<[string | undefined, WebPageArgs, string]>([
  ["/privacy", {}, "https://tessor.example/privacy?locale=en"],
  ["terms", { queryParameters: { locale: "de", x: "1&2" } }, "https://tessor.example/terms?locale=en&x=1%262"],
  [undefined, {}, "https://tessor.example/404?locale=en"],
  ["//evil.example/login", {}, "https://tessor.example//evil.example/login?locale=en"],
  ["/terms", { url: "https://help.tessor.example/a" }, "https://help.tessor.example/a"],
])("the path %j with %j opens %s", (path, args, address) => {
  expect(webPageAddress(path, args)).toBe(address);
});
