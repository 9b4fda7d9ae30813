import { expect, test } from "vitest";
import { isPublicAddress } from "./askOutside";
import { markOf } from "./sessions";
import { listen, startTestHost } from "./testHost";

const signedIn = { cookie: `s_${markOf("a")}=a` };

test.each([
  ["93.184.215.14", true],
  ["2606:2800:21f:cb07:6820:80da:af6b:8b2c", true],
  ["::ffff:93.184.215.14", true],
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
  const service = await listen((request, response) => {
    if (request.url === "/away") response.writeHead(302, { location: secret.url }).end();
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
  expect(await fetched(`${service.url}/loop`)).toBe(502);
  expect(await fetched("https://example.com/a.png", { cookie: "" })).toBe(401);
  for (const url of [
    `${service.url}/away`,
    secret.url,
    `http://localhost:${port}`,
    `http://[::ffff:127.0.0.1]:${port}`,
    `http://2130706433:${port}`,
    "file:///etc/passwd",
  ]) {
    expect([url, await fetched(url)]).toEqual([url, 403]);
  }
});

test("media keep their range and end at the limit, and none is a page", async () => {
  const service = await listen((request, response) => {
    if (request.url === "/long") response.end(Buffer.alloc(1.5 * 2 ** 20));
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
  expect((await fetched("/long")).status).toBe(413);
  await expect((await fetched("/endless")).arrayBuffer()).rejects.toThrow();
});

test("an upload reaches its signed address: the service's own also for somebody who can't sign in", async () => {
  const service = await listen(async (request, response) => {
    const { method, headers } = request;
    const body = Buffer.concat(await request.toArray()).toString();
    response.end(JSON.stringify([method, request.url, headers.cookie, headers["content-type"], body]));
  });
  const host = await startTestHost(service.url, { UPLOAD_LIMIT_MB: "1" });
  const upload = (body: string | Buffer, address = `${host.url}/api/uploads/7?sig=a%2Fb`) =>
    host.fetch(`/upload?url=${encodeURIComponent(address)}`, {
      method: "PUT",
      body: new Uint8Array(Buffer.from(body)),
      headers: { "content-type": "audio/m4a" },
    });
  expect(await (await upload("sound")).json()).toEqual(["PUT", "/api/uploads/7?sig=a%2Fb", null, "audio/m4a", "sound"]);
  expect((await upload("sound", "https://storage.example.com/7?sig=a")).status).toBe(401);
  expect((await upload(Buffer.alloc(1.5 * 2 ** 20))).status).toBe(413);
});
