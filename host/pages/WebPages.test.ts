import { mkdtempSync, rmSync } from "node:fs";
import { type IncomingMessage, type RequestListener, request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { readSettings } from "../settings";
import { answerWithAddress, browse, hiddenRequest } from "../testHost";
import { startPages } from "./testPages";

const facts = (page: string) => JSON.parse(/data-facts="([^"]*)"/.exec(page)![1]!.replaceAll("&quot;", '"'));

test("a page comes once, with its cookies and the bridge", async () => {
  const app = await startPages((request, response) => {
    const policy = "default-src 'self'; frame-ancestors 'none'";
    const word = { "x-frame-options": "DENY", "x-accel-redirect": "/", "content-security-policy": policy };
    const headers = { "content-type": "text/html", ...word };
    response.writeHead(200, { ...headers, "set-cookie": ["login=1; HttpOnly; Secure", "theme=dark"] });
    response.end(`<!doctype html><p>${request.url} ${request.headers.cookie}`);
  });
  const page = await app.open({ url: "https://shop.test/?a=1" }, "ada");
  expect(page.body).toMatch(/^<!doctype html><script nonce="\w+" data-facts=.*<\/script><p>\/\?a=1 /s);
  expect([page.headers["x-frame-options"], page.headers["x-accel-redirect"]]).toEqual([undefined, undefined]);
  expect(page.headers["content-security-policy"]).toContain(`frame-ancestors 'self' ${app.host.url},`);
  expect(page.cookies.join()).not.toContain("login");

  const again = { "sec-fetch-dest": "iframe", cookie: page.proof };
  expect((await browse(page.address, again)).body).toContain("anew");
  expect((await page.call("/x")).body).toMatch(/<p>\/x login=1; theme=dark$/);
  expect((await app.open({ url: "https://other.test/" }, "ada", page.browser)).origin).not.toBe(page.origin);

  const copied = await browse(`${page.origin}/x`, { "sec-fetch-dest": "document" });
  expect([copied.status, copied.headers.location]).toEqual([303, "https://shop.test/x"]);
});

test("a page leads on with its address and its form, also while a person signs in", async () => {
  const app = await startPages((request, response) => response.end(`<p>${request.method}`));
  const page = await app.open({ url: "https://other.test/" }, "ada");
  const leave = { type: "leave", address: "https://shop.test/", path: "/?token=1#a", replace: false };
  const next = await app.open({ leave, from: page.origin }, "ada", page.browser);
  expect(facts(next.body).referrer).toBe("https://other.test/");
  const type = { "content-type": "text/plain" };
  const { body: form } = await page.call(
    `/_host/form?${encodeURIComponent("https://shop.test/")}`,
    "POST",
    type,
    "a=1",
  );
  const sent = await app.open({ leave: { ...leave, form }, from: page.origin }, "ada", page.browser);
  expect(sent.body).toMatch(/<p>POST$/);

  const address = `${app.url}/login`;
  const signIn = await app.open({ url: address });
  const further = await app.open({ leave: { ...leave, address }, from: signIn.origin }, undefined, signIn.browser);
  expect(further.origin).toBe(signIn.origin);
});

test("a request in the body of a page's request is no request", async () => {
  const app = await startPages(answerWithAddress);
  const page = await app.open({ url: `${app.url}/login` });
  expect((await page.call("/carrier", "DELETE", {}, hiddenRequest)).body).toBe("/carrier");
  expect(await (await app.ask("GET", "/api/next")).text()).toBe("/api/next");
});

test("a site learns when another one leads there, and gets the cookies that a browser would send", async () => {
  const seen: string[] = [];
  const app = await startPages(({ headers }, response) => {
    if (headers.host === "other.test") response.setHeader("location", "https://shop.test/").statusCode = 302;
    else seen.push(`${headers["sec-fetch-site"]} ${headers.cookie}`);
    response.setHeader("set-cookie", ["strict=1; SameSite=Strict", "lax=1"]).end();
  });
  const { browser, origin: shop } = await app.enter({ url: "https://shop.test/" }, "ada");
  const open = async (question: object) => (await app.ask("POST", "/pages", question, "ada", browser)).json();
  const other = { type: "leave", address: "https://other.test/", path: "/", replace: false };
  await expect.poll(() => seen).toHaveLength(1);
  await open({ url: "https://shop.test/" });
  await expect.poll(() => seen[1]).toBe("none strict=1; lax=1");
  await open({ url: "https://other.test/" });
  await expect.poll(() => seen[2]).toBe("cross-site lax=1");
  const { origin: from } = await open({ leave: { ...other, embedded: 0 }, from: shop });
  await expect.poll(() => seen).toHaveLength(4);
  const led = await open({ leave: { ...other, address: "https://shop.test/" }, from, inner: true });
  expect(led.origin).toBe(shop);
  await expect.poll(() => seen[4]).toBe("cross-site ");
});

test("people who aren't signed in find room for no more cookies than others", async () => {
  let most = 0;
  const app = await startPages(({ headers }, response) => {
    most = Math.max(most, headers.cookie?.split("; ").length ?? 0);
    response.end();
  });
  const { origin: from, browser } = await app.enter({ url: `${app.url}/login` });
  const leave = { type: "leave", address: `${app.url}/login`, path: "/", replace: false };
  for (let turn = 0; turn < 5; turn++) {
    const cookies = Array.from({ length: 200 }, (_, at) => `c${turn}-${at}=1`);
    await app.ask("POST", "/pages", { leave: { ...leave, cookies }, from }, undefined, browser);
  }
  await expect.poll(() => most).toBeGreaterThan(0);
  expect(most).toBeLessThanOrEqual(360);
});

test("no site's cookies push out another one's login", async () => {
  const pagesFolder = mkdtempSync(join(tmpdir(), "pages-"));
  onTestFinished(() => rmSync(pagesFolder, { recursive: true }));
  let last = 0;
  const many = () => Array.from({ length: 1500 }, () => `c${last++}=1; Path=/x; Max-Age=999`);
  const app = await startPages(
    ({ headers }, response) => {
      response.setHeader("set-cookie", headers.host === "shop.test" ? "login=1; Max-Age=999" : many());
      response.end(`<p>${headers.cookie || "nobody"}`);
    },
    { pagesFolder },
  );
  const { browser } = await app.open({ url: "https://shop.test/" }, "ada");
  for (let turn = 0; turn < 3; turn++) await app.open({ url: "https://other.test/" }, "ada", browser);
  await new Promise((resolve) => setTimeout(resolve, 1200)); // until they are stored
  expect((await app.open({ url: "https://shop.test/" }, "ada", browser)).body).toMatch(/<p>login=1$/);
});

test("the app's request for another server is refused unless it's made of texts", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const statusOf = async (more: object) =>
    (await app.ask("POST", "/pages/fetch", { url: "https://shop.test/", ...more }, "ada")).status;
  expect(await statusOf({ headers: { accept: "text/plain" } })).toBe(200);
  for (const more of [{ url: {} }, { headers: null }, { headers: { a: { toString: 1 } } }, { body: { toString: 1 } }]) {
    expect([more, await statusOf(more)]).toEqual([more, 400]);
  }
});

test("a websocket with a broken address is refused, and the host lives on", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const upgrade = { connection: "Upgrade", upgrade: "websocket", origin: page.origin };
  expect((await page.call("/_host/socket?%", "GET", upgrade)).status).toBe(400);
});

test("a login holds after a restart, for one person in one browser, until the data are cleared", async () => {
  const pagesFolder = mkdtempSync(join(tmpdir(), "pages-"));
  onTestFinished(() => rmSync(pagesFolder, { recursive: true }));
  const site: RequestListener = (request, response) => {
    response.setHeader("set-cookie", "login=1; HttpOnly").end(`<p>${request.headers.cookie || "nobody"}`);
  };
  const question = { url: "https://shop.test/" };
  const first = await startPages(site, { pagesFolder });
  const { browser, body } = await first.open(question, "ada");
  expect(body).toMatch(/<p>nobody$/);
  await first.host.close();

  const app = await startPages(site, { pagesFolder });
  const page = await app.open(question, "ada", browser);
  expect(page.body).toMatch(/<p>login=1$/);
  expect((await app.open(question, "bob", browser)).body).toMatch(/<p>nobody$/);
  expect((await app.open(question, "ada")).body).toMatch(/<p>nobody$/);

  await app.ask("DELETE", "/pages", undefined, "ada", browser);
  expect((await page.call("/")).status).toBe(502);
  const anew = await app.open(question, "ada", browser);
  expect(anew.body).toMatch(/<p>nobody$/);
  expect(anew.origin).not.toBe(page.origin);
});

test("nobody hears that the logins are gone while the service can't say whose they are", async () => {
  const { services } = readSettings({ API_URL: "http://127.0.0.1:1" });
  const app = await startPages((_, response) => response.end(), { services });
  expect((await app.ask("DELETE", "/pages", undefined, "ada", "browser=known")).status).toBe(502);
});

test("deleting the account leaves no login in any browser, and nobody else can do it", async () => {
  const pagesFolder = mkdtempSync(join(tmpdir(), "pages-"));
  onTestFinished(() => rmSync(pagesFolder, { recursive: true }));
  const app = await startPages(
    (request, response) => {
      response.setHeader("set-cookie", "login=1; HttpOnly").end(`<p>${request.headers.cookie || "nobody"}`);
    },
    { pagesFolder },
  );
  const question = { url: "https://shop.test/" };
  const [phone, tablet] = [await app.open(question, "ada"), await app.open(question, "ada")];
  const bob = await app.open(question, "bob");
  const forget = "/pages/owner?uid=ada&all";
  await app.ask("DELETE", forget, undefined, "bob", bob.browser);
  expect((await app.open(question, "ada", tablet.browser)).body).toMatch(/<p>login=1$/);
  await app.ask("DELETE", forget, undefined, undefined, phone.browser);
  expect((await app.open(question, "ada", tablet.browser)).body).toMatch(/<p>nobody$/);
  expect((await app.open(question, "bob", bob.browser)).body).toMatch(/<p>login=1$/);
});

test.each([
  ["/terms", "locale=de", 502, 502],
  ["/login?x=1", "locale=de", 200, 200],
  ["/feedback", "session_id=of-ada; locale=de", 200, 200],
])("what the service's page %s may do: cookies %s, to the API %s, with POST %s", async (path, cookies, api, post) => {
  const app = await startPages((request, response) => response.end(request.headers.cookie));
  const environment = { locale: "de", appEnv: { version: "1.0.0" } };
  const page = await app.open({ url: app.url + path, environment }, "ada");
  expect(page.body.endsWith(`</script>${cookies}`)).toBe(true);
  const cookie = path === "/feedback" ? "of-ada" : "null";
  expect(facts(page.body)).toMatchObject({ origin: app.url, appEnv: { version: "1.0.0", cookie } });
  expect((await page.call("/api/user/x")).status).toBe(api);
  expect((await page.call(path, "POST")).status).toBe(post);
  const form = `/_host/form?${encodeURIComponent(`${app.url}/feedback`)}`;
  expect((await page.call(form, "POST", {}, "a=1")).status).toBe(post);
  const elsewhere = `/_host/ask/no-cors/omit/image?${encodeURIComponent("https://shop.test/")}`;
  expect((await page.call(elsewhere)).status).toBe(502);
});

test.each([
  ["people who aren't signed in", undefined, {}],
  ["a host without a domain for them", "ada", { foreignPages: false }],
])("other people's pages aren't for %s", async (_, user, settings) => {
  const app = await startPages((_, response) => response.end("here"), settings);
  expect((await app.ask("POST", "/pages", { url: "https://shop.test/" }, user)).status).toBe(403);
  expect((await app.open({ url: `${app.url}/terms` }, user)).body).toMatch(/here$/);
});

test("a frame tells the app why there is no page", async () => {
  const app = await startPages((request, response) => {
    if (request.url === "/gone") request.destroy();
    else if (request.url === "/broken") {
      response.writeHead(200, { "content-length": 9 }).flushHeaders();
      setTimeout(() => response.destroy(), 50);
    } else if (request.url === "/empty") response.writeHead(500).end();
    else if (request.url === "/packed") response.writeHead(200, { "content-encoding": "gzip" }).end("It isn't.");
    else response.writeHead(302, { location: request.url === "/inside" ? "http://10.0.0.1/" : "market://x" }).end();
  });
  const reasonOf = async (url: string) =>
    /&quot;reason&quot;:&quot;(\w+)/.exec((await app.open({ url }, "ada")).body)?.[1];
  expect(await reasonOf("https://shop.test/gone")).toBe("unreachable");
  expect(await reasonOf("https://shop.test/broken")).toBe("unreachable");
  expect(await reasonOf("https://shop.test/empty")).toBe("unreachable");
  expect(await reasonOf("https://shop.test/packed")).toBe("unreachable");
  expect(await reasonOf("https://shop.test/inside")).toBe("private");
  expect(await reasonOf("http://127.0.0.1/")).toBe("private");
  // The frame stays where it was.
  const outside = await app.open({ url: "https://shop.test/" }, "ada");
  expect(outside.status).toBe(204);
});

test("a download waits for its reader, and ends with it", async () => {
  let [sent, ended] = [0, false];
  const app = await startPages((_, response) => {
    response.setHeader("content-type", "application/zip").on("close", () => {
      ended = true;
    });
    const fill = () => {
      while (response.write(Buffer.alloc(2 ** 16))) sent += 2 ** 16;
    };
    response.on("drain", fill);
    fill();
  });
  const { address, proof } = await app.enter({ url: "https://shop.test/" }, "ada");
  const { host, port, pathname, search } = new URL(address);
  const headers = { host, "sec-fetch-dest": "iframe", cookie: proof };
  const open = () =>
    new Promise<IncomingMessage>((resolve) => {
      request({ host: "127.0.0.1", port, path: pathname + search, headers }, resolve).end();
    });
  (await open()).resume(); // the page that gets a worker
  const reader = await open();
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(sent).toBeLessThan(20 * 2 ** 20);
  reader.destroy();
  await expect.poll(() => ended).toBe(true);
});

test("answers that never end are cut when nobody waits for them any more", async () => {
  let open = 0;
  const app = await startPages(({ url }, response) => {
    if (url === "/") return void response.end("here");
    open++;
    response.on("close", () => open--);
    response.writeHead(url === "/moved" ? 302 : 200, { location: "/", "x-frame-options": "DENY" });
    const fill = () => {
      while (response.write(Buffer.alloc(2 ** 16)));
    };
    response.on("drain", fill);
    fill();
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const asked = (kind: string, address: string) => `/_host/ask/${kind}?${encodeURIComponent(address)}`;
  for (const path of [
    "/_host/favicon",
    asked("no-cors/omit/empty", "https://other.test/x"),
    asked("cors/omit/empty", "https://other.test/x"),
    asked("cors/omit/empty", "https://shop.test/moved"),
  ]) {
    await page.call(path);
  }
  const leave = { type: "leave", address: "https://other.test/x", path: "/", replace: false, embedded: 0 };
  const opening = await app.ask("POST", "/pages", { leave, from: page.origin }, "ada", page.browser);
  const { address } = await opening.json();
  const comeFor = () => browse(address, { "sec-fetch-dest": "iframe", cookie: page.proof });
  await comeFor(); // the page that gets a worker
  expect((await comeFor()).body).toContain("forbidden");
  await expect.poll(() => open).toBe(0);
});

test("what a page proves to one site goes to no other one that it leads to", async () => {
  const app = await startPages(({ url, headers }, response) => {
    const allowed = { "access-control-allow-origin": "*", "access-control-allow-headers": "authorization" };
    response.writeHead(url === "/lead" ? 307 : 200, { ...allowed, location: "https://other.test/" });
    response.end(`${headers.host} ${headers.authorization}`);
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const call = (path: string) =>
    page.call(path, "GET", { authorization: "Bearer a", "sec-fetch-mode": "cors", "x-host-credentials": "omit" });
  expect((await call("/")).body).toBe("shop.test Bearer a");
  expect((await call("/lead")).body).toBe("other.test undefined");
});

test("only a page's worker can ask another site without CORS", async () => {
  const app = await startPages((_, response) => response.end("theirs"));
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const way = `/_host/ask/no-cors/omit/script?${encodeURIComponent("https://other.test/")}`;
  expect((await page.call(way)).body).toBe("theirs");
  expect((await page.call(way, "GET", { "x-host-key": "" })).body).toBe("");
});

test("what an element shows as a page is of the page's own site, and embeds nothing past the host", async () => {
  const app = await startPages(({ url }, response) => {
    response.writeHead(url === "/away" ? 302 : 200, { location: "https://other.test/" }).end("shown");
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const show = (path: string) => page.call(path, "GET", { "sec-fetch-dest": "object", "sec-fetch-mode": "navigate" });
  const own = await show("/own");
  expect([own.body, own.headers["content-security-policy"]]).toEqual([
    "shown",
    expect.stringMatching(/^frame-src 'self'/),
  ]);
  expect((await show("/away")).status).toBe(502);
});

test("a file is saved under any name that its page gives", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  const download = `${"x".repeat(3000)}\ud800.txt`;
  const leave = { type: "leave", address: "https://shop.test/a", path: "/", replace: false, download };
  const { headers } = await app.open({ leave, from: page.origin }, "ada", page.browser);
  expect(headers["content-disposition"]).toMatch(/^attachment; filename\*=UTF-8''x+%EF%BF%BD\.txt$/);
});

test("a PDF is saved under its site's name for it", async () => {
  const headers = { "content-type": "application/pdf", "content-disposition": "inline; filename=menu.pdf" };
  const app = await startPages((_, response) => response.writeHead(200, headers).end("%PDF"));
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  expect(page.headers["content-disposition"]).toBe("attachment; filename=menu.pdf");
});

test("a first page's style is on its way before the page asks for it, and comes once", async () => {
  const asked: string[] = [];
  const app = await startPages((request, response) => {
    if (request.url !== "/") asked.push(`${request.url} ${request.headers.referer}`);
    const page = '<link rel=icon href="/icon"><link rel="stylesheet" href="/style.css?a&amp;b">';
    response.end(request.url === "/" ? page : "p{}");
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  await expect.poll(() => asked).toEqual(["/style.css?a&b https://shop.test/"]);
  const style = `/_host/ask/no-cors/include/style?${encodeURIComponent("https://shop.test/style.css?a&b")}`;
  expect((await page.call(style)).body).toBe("p{}");
  expect(asked).toHaveLength(1);
  expect((await page.call(style)).body).toBe("p{}");
  expect(asked).toHaveLength(2);
});

test("a script that its page's policy names by a digest stays as it is", async () => {
  const script = "<script>a = location</script>";
  const policy = `<meta http-equiv=content-security-policy content="script-src 'sha256-x'">`;
  const app = await startPages((_request, response) =>
    response.end(`<title>${policy}</title>${script}${policy}${script}`),
  );
  const { body } = await app.open({ url: "https://shop.test/" }, "ada");
  expect(body).toMatch(/\$real\.location<\/script><meta [^>]* 'nonce-\w+' [^>]*><script>a = location<\/script>$/);
});

test("an answer with an endless list in a header counts as none, and one with many cookies comes", async () => {
  const app = await startPages(({ url }, response) => {
    const cookies = Array.from({ length: 900 }, (_, at) => `c${at}=${"1".repeat(20)}`);
    response.writeHead(200, url === "/list" ? { vary: ",".repeat(100_000) } : { "set-cookie": cookies }).end("here");
  });
  const page = await app.open({ url: "https://shop.test/" }, "ada");
  expect((await page.call("/")).body).toBe("here");
  expect((await page.call("/list")).status).toBe(502);
});

test("sites don't embed one another without end", async () => {
  const app = await startPages((_, response) => response.end("here"));
  const { origin, browser } = await app.enter({ url: "https://shop.test/" }, "ada");
  const statuses: number[] = [];
  for (let [from, turn] = [origin, 0]; from; turn++) {
    const address = turn % 2 ? "https://shop.test/" : "https://other.test/";
    const leave = { type: "leave", address, path: "/", replace: false, embedded: 0 };
    const opening = await app.ask("POST", "/pages", { leave, from }, "ada", browser);
    statuses.push(opening.status);
    from = opening.ok ? (await opening.json()).origin : "";
  }
  expect(statuses).toEqual([...Array(11).fill(200), 403]);
});
