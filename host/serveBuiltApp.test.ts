import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { freePort } from "./freePort";
import { serveBuiltApp } from "./serveBuiltApp";
import { markOf } from "./sessions";
import { readSettings } from "./settings";
import { startHost } from "./startHost";
import { listen } from "./testHost";

test("the built app is compressed, cached by its digests and found under each of its addresses", async () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  mkdirSync(join(folder, "assets"));
  const link = '<link rel="stylesheet" crossorigin href="/assets/main-c3.css">';
  writeFileSync(join(folder, "index.html"), `<!doctype html><head>${link}</head>`);
  writeFileSync(join(folder, "assets/main-c3.css"), "p { color: red }");
  writeFileSync(join(folder, "assets/main-a1.js"), "let a;");
  writeFileSync(join(folder, "assets/main-a1.js.br"), "packed by the build");
  writeFileSync(join(folder, "sw.js"), "");
  const service = await listen((request, response) => response.end(request.url));
  const environment = { PORT: String(await freePort()), API_URL: service.url, TRUSTED_DOMAINS: "</script>.example" };
  const settings = { ...readSettings(environment), localService: true };
  const host = await startHost(settings, (app, settings) => serveBuiltApp(app, settings, folder));
  onTestFinished(() => host.close());
  const get = async (path: string) => {
    const { status, headers } = await fetch(host.url + path, { headers: { "accept-encoding": "br" } });
    return [status, headers.get("content-encoding"), headers.get("cache-control")];
  };

  expect(await get("/assets/main-a1.js")).toEqual([200, "br", "public, max-age=31536000, immutable"]);
  expect((await get("/sw.js"))[2]).toBe("no-cache");
  expect((await get("/assets/main-b2.js"))[0]).toBe(404);

  // The local service goes by the app's address, also with its pictures.
  const picture = await fetch(`${host.url}/assets/icon/memo.png`, { headers: { origin: host.url } });
  expect(await picture.text()).toBe("/assets/icon/memo.png");

  for (const path of ["/", "/home/chat/7?x=1"]) {
    const page = await fetch(host.url + path);
    expect(page.headers.get("content-security-policy")).toContain("script-src 'self' 'wasm-unsafe-eval';");
    expect(page.headers.get("cache-control")).toBe("no-cache");
    const [, json] = /<script type="application\/json" id="start-record">(.*)<\/script>/.exec(await page.text())!;
    expect(JSON.parse(json!)).toMatchObject({ appName: "Tessor", trustedDomains: [".</script>.example"] });
  }

  // Whoever is new needn't wait for the styles.
  const pageFor = async (cookie: string) => (await fetch(host.url, { headers: { cookie } })).text();
  expect(await pageFor("")).toContain(`<style>p { color: red }</style>${link.replace("<link", "<link disabled")}`);
  expect(await pageFor(`s_${markOf("abc")}=abc`)).toContain(`<head>${link}`);
});
