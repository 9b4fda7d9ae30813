import type { RequestListener } from "node:http";
import { expect, test, vi } from "vitest";
import { isPublicAddress } from "./askOutside";
import { markOf } from "./sessions";
import { listen, startTestHost } from "./testHost";

vi.mock("node:os", async (load) => ({
  ...(await load<typeof import("node:os")>()),
  networkInterfaces: () => ({ eth0: [{ address: "93.184.215.15" }] }),
}));

const cookieOf = (session: string) => ({ cookie: `s_${markOf(session)}=${session}` });
const signedIn = cookieOf("a");

/** A service that knows one session. */
function listenAsService(answer: RequestListener) {
  return listen((request, response) => {
    if (request.url !== "/api/user/me") answer(request, response);
    else if (request.headers.cookie === "session_id=a") response.end(`{"code":0,"user":{"uid":"u1"}}`);
    else response.end(`{"code":403}`);
  });
}

test.each([
  ["93.184.215.14", true],
  ["2606:2800:21f:cb07:6820:80da:af6b:8b2c", true],
  ["::ffff:93.184.215.14", true],
  ["93.184.215.15", false],
  ["168.63.129.16", false],
  ["127.0.0.1", false],
  ["10.1.2.3", false],
  ["169.254.169.254", false],
  ["100.64.0.1", false],
  ["0.0.0.0", false],
  ["::1", false],
  ["::ffff:127.0.0.1", false],
  ["::127.0.0.1", false],
  ["64:ff9b::10.0.0.1", false],
  ["fd00::1", false],
])("%s is public: %s", (address, isPublic) => {
  expect(isPublicAddress(address)).toBe(isPublic);
});

test("media come from the service and public hosts, never from the network behind the host", async () => {
  const secret = await listen((_, response) => response.end("secret"));
  const { port } = new URL(secret.url);
  const service = await listenAsService((request, response) => {
    if (request.url === "/away") response.writeHead(302, { location: secret.url }).end();
    else if (request.url === "/letters") response.writeHead(302, { location: "/\xc3\xa9" }).end();
    else if (request.url === "/%C3%A9") response.end("é");
    else if (request.url === "/loop") response.writeHead(302, { location: "/loop" }).end();
    else response.writeHead(200, { "content-type": "image/png" }).end(request.headers.cookie ?? "picture");
  });
  const host = await startTestHost(service.url);
  const fetched = async (url: string, headers = signedIn) => {
    const response = await host.fetch(`/media?url=${encodeURIComponent(url)}`, { headers });
    return response.ok ? response.text() : response.status;
  };

  expect(await fetched(`${service.url}/a.png`)).toBe("picture");
  expect(await fetched(`${host.url}/api/a.png`)).toBe("picture");
  expect(await fetched(`${service.url}/letters`)).toBe("é");
  expect(await fetched(`${service.url}/loop`)).toBe(502);
  for (const url of [
    `${service.url}/away`,
    secret.url,
    `http://localhost:${port}`, // the app's own name
    `http://localhost.:${port}`,
    `http://[::ffff:127.0.0.1]:${port}`,
    `http://2130706433:${port}`,
    "file:///etc/passwd",
  ]) {
    expect([url, await fetched(url)]).toEqual([url, 403]);
  }
});

test("other servers are asked for users whom the service knows, and it is asked about one session, once", async () => {
  let asked = 0;
  const service = await listenAsService((_, response) => {
    response.writeHead(302, { location: "http://nobody.invalid/" }).end();
  });
  service.server.on("request", ({ url }) => {
    if (url === "/api/user/me") asked += 1;
  });
  const host = await startTestHost(service.url);
  const fetched = async (headers: Record<string, string>, url = "http://10.0.0.1/a.png") =>
    (await host.fetch(`/media?url=${url}`, { headers })).status;
  const both = { cookie: `${cookieOf("a").cookie}; ${cookieOf("invented").cookie}` };
  expect(await fetched({})).toBe(401);
  expect(await fetched(cookieOf("invented"))).toBe(401);
  expect([await fetched({}, service.url), await fetched(signedIn, service.url)]).toEqual([403, 502]);
  // Pictures can't name their session.
  await host.fetch("/api/x", { headers: { "x-session": markOf("a") }, redirect: "manual" });
  expect([await fetched(both), await fetched(both), await fetched(signedIn)]).toEqual([403, 403, 403]);
  expect(asked).toBe(2);
  const more = Array.from({ length: 8 }, (_, at) => cookieOf(`invented${at}`).cookie);
  expect([await fetched({ cookie: more.join("; ") }), await fetched(cookieOf("no session"))]).toEqual([401, 401]);
  expect(asked).toBe(3);
});

test("a fault of the service signs nobody out", async () => {
  const answers = [
    { status: 503, code: 503 },
    { status: 200, code: 10001 },
    { status: 200, code: 0 },
  ];
  const service = await listen((_, response) => {
    const { status, code } = answers.shift()!;
    response.writeHead(status).end(JSON.stringify({ code, user: code ? undefined : { uid: "u1" } }));
  });
  const host = await startTestHost(service.url);
  const fetched = async () => (await host.fetch("/media?url=http://10.0.0.1/a.png", { headers: signedIn })).status;
  expect([await fetched(), await fetched(), await fetched()]).toEqual([502, 502, 403]);
});

test("media keep their range and end at the limit, and none is a page", async () => {
  const service = await listen((request, response) => {
    if (request.url === "/packed") response.writeHead(200, { "content-encoding": "gzip" }).end("small");
    else if (request.url === "/long") response.end(Buffer.alloc(1.5 * 2 ** 20));
    else if (request.url === "/endless") response.write(Buffer.alloc(1.5 * 2 ** 20));
    else
      response.writeHead(206, { "content-type": "text/html", "content-range": `${request.headers.range}/9` }).end("ab");
  });
  const host = await startTestHost(service.url, { MEDIA_LIMIT_MB: "1" });
  const fetched = (path: string) =>
    host.fetch(`/media?url=${service.url}${path}`, { headers: { ...signedIn, range: "bytes 0-1" } });

  const part = await fetched("/part");
  expect([part.status, part.headers.get("content-range")]).toEqual([206, "bytes 0-1/9"]);
  expect(part.headers.get("content-type")).toBe("application/octet-stream");
  expect([(await fetched("/long")).status, (await fetched("/packed")).status]).toEqual([413, 413]);
  await expect((await fetched("/endless")).arrayBuffer()).rejects.toThrow();
});

test("an upload reaches the service and the storage that the settings name, also before anybody signs in", async () => {
  const answer: RequestListener = async (request, response) => {
    const { method, headers } = request;
    const body = Buffer.concat(await request.toArray()).toString();
    response.end(JSON.stringify([method, request.url, headers.cookie, headers["content-type"], body]));
  };
  const [service, storage, stranger] = [await listen(answer), await listen(answer), await listen(answer)];
  const host = await startTestHost(service.url, { UPLOAD_LIMIT_MB: "1", STORAGE_HOSTS: storage.url });
  const upload = (origin: string, body: string | Buffer = "sound") =>
    host.fetch(`/upload?url=${encodeURIComponent(`${origin}/api/uploads/7?sig=a%2Fb`)}`, {
      method: "PUT",
      body: new Uint8Array(Buffer.from(body)),
      headers: { ...signedIn, "content-type": "audio/m4a" },
    });
  for (const origin of [host.url, service.url, storage.url]) {
    const arrived = await (await upload(origin)).json();
    expect(arrived).toEqual(["PUT", "/api/uploads/7?sig=a%2Fb", null, "audio/m4a", "sound"]);
  }
  expect((await upload(stranger.url)).status).toBe(403);
  expect((await upload(host.url, Buffer.alloc(1.5 * 2 ** 20))).status).toBe(413);
});
