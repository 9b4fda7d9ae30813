/*
 * Feeds readSettings small environments and checks the defaults it derives and the messages with
 * which it refuses a value. Two tests go further: one keeps a secret in a file, the other starts a
 * host on a busy port to see the line that startProblem makes of the error.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { keptSecret } from "./keptSecret";
import { readSettings } from "./settings";
import { startHost } from "./startHost";
import { startProblem } from "./startProblem";
import { listen } from "./testHost";

test("the other addresses of the service default to its API's", () => {
  const { services, publicHosts, trustedDomains, localService } = readSettings({
    API_URL: "https://api.example.com:8443",
    WEB_URL: "https://www.example.com",
    PRODUCTION_HOSTS: "api=example.com",
  });
  expect([services.search.host, services.web.host, localService]).toEqual([
    "api.example.com:8443",
    "www.example.com",
    false,
  ]);
  // PRODUCTION_HOSTS replaces just the role it names, and only for production; development keeps
  // the address from API_URL, port included.
  expect([publicHosts.production.api, publicHosts.development.api]).toEqual(["example.com", "api.example.com:8443"]);
  expect(trustedDomains).toContain(".api.example.com");
});

test("a comma too many trusts nobody else", () => {
  // Without the filter in words, the empty piece after the comma would become a domain of its own,
  // ".".
  expect(readSettings({ TRUSTED_DOMAINS: "a.example," }).trustedDomains).toEqual([".a.example"]);
});

test("a secret lasts, and an empty file gets one", () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, "secret");
  writeFileSync(file, "");
  const secret = keptSecret(file);
  expect(secret).toMatch(/^[0-9a-f]{64}$/);
  expect(keptSecret(file)).toBe(secret);
});

test("the local service goes by the app's own address", () => {
  const { publicHosts, trustedDomains } = readSettings({ PORT: "4000" });
  // Only https is left out of a host's name, so http and the port stay. Trusted domains lose both,
  // and the equal names of all roles merge into one.
  expect([publicHosts.production.web, trustedDomains]).toEqual(["http://localhost:4000", [".localhost"]]);
});

// The highest port is 65534 because the local service takes the next one. "package.json" can be
// read but is no PEM, so it gets past the file check and fails as a certificate. The lookahead in
// the SECRET case makes sure that the message doesn't repeat the secret.
test.each([
  [{ PORT: "80a" }, 'The setting PORT must be a number from 1 to 65534, not "80a".'],
  [{ API_URL: "example.com" }, /^The setting API_URL must be an address/],
  [{ API_URL: "https://example.com/api" }, /API_URL .*without a path/],
  [{ WEB_URL: "https://example.com" }, "The setting WEB_URL needs API_URL beside it."],
  [{ TLS_CERT: "package.json" }, /TLS_KEY/],
  [{ TLS_CERT: "package.json", TLS_KEY: "package.json" }, /a certificate and its key/],
  [{ TLS_CERT: "missing.pem" }, /TLS_CERT must be a file/],
  [{ APP_URL: "https://192.168.1.5" }, /APP_URL .* host name/],
  [{ PRODUCTION_HOSTS: "db=x" }, /PRODUCTION_HOSTS/],
  [{ STORAGE_HOSTS: "a.example b.example/c" }, /STORAGE_HOSTS .* host names/],
  [{ TRUSTED_PROXY: "proxy/8" }, /TRUSTED_PROXY .* an IP address/],
  [{ TRUSTED_PROXY: "10.0.0.0/" }, /TRUSTED_PROXY .* an IP address/],
  [{ SECRET: "s3cret" }, /^The setting SECRET must have at least 32 characters(?!.*s3cret)/],
  [{ DEBUG_BUILD: "yes" }, /DEBUG_BUILD must be 0 or 1/],
])("%j is refused", (environment, message) => {
  expect(() => readSettings(environment)).toThrow(message);
});

test("a port in use is told in one line", async () => {
  const { url } = await listen(() => {});
  const { port } = new URL(url);
  // API_URL makes the service a remote one, so the host's own port is what is in dispute.
  const started = startHost(readSettings({ PORT: port, API_URL: "http://127.0.0.1:1" }), async () => {});
  // Had the host started, it would arrive here in place of a message, and the check would fail.
  expect(await started.catch(startProblem)).toContain(`Port ${port} is in use. The setting PORT`);
});
