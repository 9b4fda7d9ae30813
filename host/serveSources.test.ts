/*
 * Runs a whole host on a free port with serveSources, and asks it over HTTP as a developer's page,
 * a foreign page and a snoop would. A file with the word "secret" is planted first, and the test
 * looks for that word in the replies.
 */
import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { expect, onTestFinished, test, vi } from "vitest";
import { freePort } from "./freePort";
import { serveSources } from "./serveSources";
import { readSettings } from "./settings";
import { startHost } from "./startHost";

test("a developer gets the app's sources, but nobody the local service's data", async () => {
  for (const method of ["log", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue();
  const folder = ".local/test";
  mkdirSync(folder, { recursive: true });
  writeFileSync(`${folder}/state.json`, "secret");
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const host = await startHost(readSettings({ PORT: String(await freePort()) }), serveSources);
  onTestFinished(() => host.close());
  const get = async (path: string, headers: Record<string, string> = {}) => {
    const response = await fetch(host.url + path, { headers });
    return [response.status, (await response.text()).includes("secret")];
  };
  expect(await get("/src/foundation/values/Allowance.ts")).toEqual([200, false]);
  expect((await get("/src/foundation/values/Allowance.ts", { origin: "http://localhost:1" }))[0]).toBe(403);
  // Without an origin header isForeign assumes the app's own, so this refusal rests on
  // sec-fetch-site alone.
  expect((await get("/src/foundation/values/Allowance.ts", { "sec-fetch-site": "same-site" }))[0]).toBe(403);
  for (const path of [`/${folder}/state.json`, `/@fs${process.cwd()}/${folder}/state.json`]) {
    for (const query of ["", "?raw", "?import&raw"]) {
      // The status stays out of it, because an address that Vite passes on gets the page with 200.
      // The address stands on both sides so that a failure names it.
      expect([path + query, (await get(path + query))[1]]).toEqual([path + query, false]);
    }
  }
}, 300_000); // the tools read the whole app first, which takes a busy machine its time
