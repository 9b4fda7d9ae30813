import { expect, test } from "vitest";
import { browse } from "../testHost";
import { startPages } from "./testPages";

type App = Awaited<ReturnType<typeof startPages>>;
type Page = Awaited<ReturnType<App["open"]>>;

/** Somebody who was told what a page knows: the browser, as the app's own requests and those of its frames show it. */
interface Asker {
  readonly user?: string;
  readonly browser?: string;
  readonly proof?: string;
  readonly site?: string;
}

const leave = { type: "leave", address: "https://shop.test/", path: "/", replace: false };
const asked = (address: string) => `/_host/ask/cors/include/empty?${encodeURIComponent(address)}`;

/**
 * All that a page knows of itself, and what the page itself gets for it. Each opens this much in the browser for which
 * it was made, to the page's own site, and nothing anywhere else. Anything new that pages get to know is added here.
 */
const known: Readonly<Record<string, (app: App, page: Page, asker: Asker) => Promise<string>>> = {
  "its name, for a call": async (_, { origin }, { proof = "", site = "same-origin" }) =>
    (await browse(origin + asked("https://shop.test/"), { cookie: proof, "sec-fetch-site": site })).body,

  "its name, for a frame": async (_, { origin }, { proof = "", site = "same-origin" }) => {
    const headers = { cookie: proof, "sec-fetch-site": site, "sec-fetch-dest": "iframe" };
    const waiting = await browse(`${origin}/`, headers);
    const [, visit] = /data-visit="(\w+)"/.exec(waiting.body) ?? [];
    return visit ? (await browse(`${origin}/?_host=${visit}`, headers)).body : waiting.body;
  },

  "its worker's key": async (_, page, { proof = "", site = "same-origin" }) => {
    const headers = { cookie: proof, "sec-fetch-site": site, "x-host-key": page.key };
    return (await browse(page.origin + asked("https://shop.test/"), headers)).body;
  },

  "the address of a frame that waits": async (app, { browser }, { proof = "", site = "same-origin" }) => {
    const { address } = await app.enter({ url: "https://shop.test/" }, "ada", browser);
    const headers = { cookie: proof, "sec-fetch-site": site, "sec-fetch-dest": "iframe" };
    await browse(address, headers);
    return site === "same-origin" ? (await browse(address, headers)).body : "";
  },

  "the id of a form that it has posted": async (app, page, { user, browser }) => {
    const way = `/_host/form?${encodeURIComponent("https://shop.test/")}`;
    const { body: form } = await page.call(way, "POST", { "content-type": "text/plain" }, "a=1");
    const question = { leave: { ...leave, form }, from: page.origin };
    const answer = await app.ask("POST", "/pages", question, user, browser);
    if (!answer.ok) return "";
    const opened = await app.open(question, user, browser);
    return opened.origin === page.origin ? opened.body : "";
  },

  "the id of a way in, to the app": async (app, page, { user, browser }) => {
    const { id } = await app.enter({ url: "https://shop.test/" }, "ada", page.browser);
    return (await app.ask("GET", `/pages/${id}`, undefined, user, browser)).ok ? "login=1" : "";
  },

  "its name, to the app": async (app, { origin }, { user, browser }) => {
    const answer = await app.ask("GET", `/pages/site?origin=${encodeURIComponent(origin)}`, undefined, user, browser);
    return (await answer.json()).site ? "login=1" : "";
  },
};

test.each(Object.entries(known))("what a page can know opens nothing elsewhere: %s", async (_, use) => {
  const app = await startPages(({ headers }, response) => {
    response.setHeader("set-cookie", "login=1; Secure; SameSite=None").end(`<p>${headers.cookie || "nobody"}`);
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const other = await app.open({ url: "https://other.test/" }, "bob");
  const sister = await app.open({ url: "https://other.test/" }, "bob", page.browser);

  const askers: Readonly<Record<string, Asker>> = {
    "a stranger": {},
    "another account in another browser": { user: "bob", browser: other.browser, proof: other.proof },
    "another account in this browser": { user: "bob", browser: other.browser, proof: sister.proof },
    "another site's page in this browser": { user: "bob", proof: page.proof, site: "same-site" },
  };
  for (const [name, asker] of Object.entries(askers)) {
    expect(await use(app, page, asker), name).not.toContain("login=1");
  }
  expect(await use(app, page, { user: "ada", browser: page.browser, proof: page.proof })).toContain("login=1");
});

test("the way of the proof works once", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const { way } = await app.enter({ url: "https://shop.test/" }, "ada");
  expect((await browse(way)).status).toBe(404);
});

test("a frame within a page is never led by way of the proof, since the page can learn the address", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const question = { leave: { ...leave, address: "https://other.test/", embedded: 0 }, from: page.origin };
  const { address, origin } = await (await app.ask("POST", "/pages", question, "ada", page.browser)).json();
  expect(address.startsWith(`${origin}/`)).toBe(true);
});

test("the name of a page with a session opens nothing for the browser's other account, also without foreign pages", async () => {
  const app = await startPages((_, response) => response.end("here"), { foreignPages: false });
  const environment = { locale: "en", appEnv: {} };
  const page = await app.open({ url: `${app.url}/feedback`, environment }, "ada");
  const sister = await app.open({ url: `${app.url}/terms`, environment }, "bob", page.browser);
  const call = (proof: string) => browse(`${page.origin}/x`, { cookie: proof, "sec-fetch-site": "same-origin" });
  expect([(await call(page.proof)).status, (await call(sister.proof)).status]).toEqual([200, 502]);
});
