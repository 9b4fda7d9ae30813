import type { RequestListener } from "node:http";
import { onTestFinished, vi } from "vitest";
import type { PageOpening } from "../../src/ui/web/frameMessages";
import { freePort } from "../freePort";
import { markOf } from "../sessions";
import { readSettings, type Settings } from "../settings";
import { startHost } from "../startHost";
import { browse, listen } from "../testHost";

// Each host begins a process for its pages, which takes a busy machine its time.
vi.setConfig({ testTimeout: 300_000 });

/** A host whose service knows Ada and Bob, with the website `shop.test` and whatever else is said. */
export async function startPages(answer: RequestListener, more: Partial<Settings> = {}, port?: number) {
  const { url } = await listen((request, response) => {
    const [, user] = /session_id=of-(\w+)/.exec(request.headers.cookie ?? "") ?? [];
    if (request.url !== "/api/user/me") answer(request, response);
    else response.end(JSON.stringify(user ? { code: 0, user: { uid: user } } : { code: 403 }));
  });
  const given = readSettings({ PORT: String(port ?? (await freePort())), API_URL: url, SECRET: "kept".repeat(8) });
  const settings = { ...given, localSites: { "shop.test": url, "other.test": url }, ...more };
  const host = await startHost(settings, async () => {});
  onTestFinished(() => host.close());

  /** Asks as the app does for this user, whose browser has been here before if it has a cookie. */
  async function ask(method: string, path: string, body?: object, user?: string, browser = "") {
    const mark = user && markOf(`of-${user}`);
    const cookie = [mark && `s_${mark}=of-${user}`, browser].filter(Boolean).join("; ");
    const headers = { origin: host.url, "x-session": mark ?? "", cookie };
    const json = body && { body: JSON.stringify(body), headers: { ...headers, "content-type": "application/json" } };
    return fetch(host.url + path, { method, headers, ...json });
  }

  /** Goes by the way of the proof, as the first frame of a browser does. */
  async function enter(question: object, user?: string, browser?: string) {
    const opening = await ask("POST", "/pages", question, user, browser);
    const { address: way, ...more } = (await opening.json()) as PageOpening;
    const known = opening.headers.get("set-cookie")!.split(";")[0]!;
    const led = await browse(way);
    const proof = led.cookies[0]!.split(";")[0]!;
    return { ...more, way, address: String(led.headers.location), proof, browser: known };
  }

  /** Opens a page as a frame does whose browser gives it no worker. */
  async function open(question: object, user?: string, browser?: string) {
    const entrance = await enter(question, user, browser);
    const { address, origin, proof } = entrance;
    const frame = { "sec-fetch-dest": "iframe", cookie: proof };
    let page = await browse(address, frame);
    let worker = "";
    if (page.body.includes("data-address")) {
      const script = `${origin}/_host/worker.js${new URL(address).search}`;
      worker = (await browse(script, { "sec-fetch-dest": "serviceworker" })).body;
      page = await browse(address, frame);
    }
    const key = /"key":"([^"]+)/.exec(worker)?.[1] ?? "";
    const cookie = page.cookies.map((each) => each.split(";")[0]).join("; ");
    const call = (path: string, method = "GET", more = {}, body = "") => {
      const own = { "sec-fetch-site": "same-origin", "sec-fetch-dest": "empty", "x-host-key": key };
      const headers = { cookie, ...own, ...more };
      return browse(origin + path, headers, method, body);
    };
    return { ...page, ...entrance, key, call };
  }
  return { host, settings, url, ask, enter, open };
}
