import { once } from "node:events";
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import type { RequestListener, ServerResponse } from "node:http";
import { type ClientSessionRequestOptions, connect, createServer, type ServerHttp2Stream } from "node:http2";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { connect as connectTls, type TLSSocket } from "node:tls";
import { expect, onTestFinished, test, vi } from "vitest";
import { createServer as createHostServer } from "./createServer";
import { hasLeft } from "./forward";
import { readSettings } from "./settings";
import { answerWithAddress, hiddenRequest, listen, startTestHost } from "./testHost";

/** For "localhost", signed by itself and used by this test alone. */
const cert = `-----BEGIN CERTIFICATE-----
MIIBoTCCAUigAwIBAgIUVV5A64qf4rvPycsHCeriuDicyLAwCgYIKoZIzj0EAwIw
FDESMBAGA1UEAwwJbG9jYWxob3N0MCAXDTI2MTIzMTA2MTUxM1oYDzIxMjYxMjA3
MDYxNTEzWjAUMRIwEAYDVQQDDAlsb2NhbGhvc3QwWTATBgcqhkjOPQIBBggqhkjO
PQMBBwNCAARhEJeyNY52l83wJ5SWXQZJpIY+KbYsk2EAzBmaPaNeMY6bk4i6QbDn
snl0q4r/xWv1Of5ibPi4rTkmntC2JkfWo3YwdDAdBgNVHQ4EFgQUfcHWw9g9QAHA
JUpfl8OWC6ObCTMwHwYDVR0jBBgwFoAUfcHWw9g9QAHAJUpfl8OWC6ObCTMwDwYD
VR0TAQH/BAUwAwEB/zAhBgNVHREEGjAYgglsb2NhbGhvc3SCCyoubG9jYWxob3N0
MAoGCCqGSM49BAMCA0cAMEQCICuBg2i9XXct9tCRB4FxR1JJu/PZTM2hzZljMdBN
amKHAiBYAkpDQ/excTidGf3AgeN8V+FlS5Cgg/ehadrruYuImg==
-----END CERTIFICATE-----
`;
const key = `-----BEGIN PRIVATE KEY-----
MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgs3FEppqCjAJhK7QU
TRtm6pGdvEFJDkl2682KNM8r8CShRANCAARhEJeyNY52l83wJ5SWXQZJpIY+KbYs
k2EAzBmaPaNeMY6bk4i6QbDnsnl0q4r/xWv1Of5ibPi4rTkmntC2JkfW
-----END PRIVATE KEY-----
`;

/** The next one for the same key. */
const renewedCert = `-----BEGIN CERTIFICATE-----
MIIBlTCCATugAwIBAgIUDU985NNgSI1yfOeoimolJCgtwjQwCgYIKoZIzj0EAwIw
FDESMBAGA1UEAwwJbG9jYWxob3N0MCAXDTI3MDEwMjAzMzk1MFoYDzIxMjYxMjA5
MDMzOTUwWjAUMRIwEAYDVQQDDAlsb2NhbGhvc3QwWTATBgcqhkjOPQIBBggqhkjO
PQMBBwNCAARhEJeyNY52l83wJ5SWXQZJpIY+KbYsk2EAzBmaPaNeMY6bk4i6QbDn
snl0q4r/xWv1Of5ibPi4rTkmntC2JkfWo2kwZzAdBgNVHQ4EFgQUfcHWw9g9QAHA
JUpfl8OWC6ObCTMwHwYDVR0jBBgwFoAUfcHWw9g9QAHAJUpfl8OWC6ObCTMwDwYD
VR0TAQH/BAUwAwEB/zAUBgNVHREEDTALgglsb2NhbGhvc3QwCgYIKoZIzj0EAwID
SAAwRQIgd1YRXr/0CrZ9HG0bipUdXIeGFu4y4aK5xlMPubM0mwACIQDLxYc9LPdR
oGeajT8poxDKpg55v/QkdN9EFQTTKRd9xQ==
-----END CERTIFICATE-----
`;

async function startSecureHost(answer: RequestListener) {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const [TLS_CERT, TLS_KEY] = [join(folder, "cert.pem"), join(folder, "key.pem")];
  writeFileSync(TLS_CERT, cert);
  writeFileSync(TLS_KEY, key);
  const host = await startTestHost((await listen(answer)).url, { TLS_CERT, TLS_KEY });
  return { ...host, certFile: TLS_CERT };
}

/** Asks a host with a certificate, which leads to the given service, over one connection. */
async function connectTo(answer: RequestListener) {
  const host = await startSecureHost(answer);
  const session = connect(host.url, { ca: cert });
  onTestFinished(() => session.destroy());
  return (path: string, options?: ClientSessionRequestOptions, name = "localhost") =>
    session.request(
      { ":path": path, ":authority": new URL(host.url).host.replace("localhost", name), origin: host.url },
      options,
    );
}

test("with a certificate replies stream over HTTP/2, and a cut one fails", async () => {
  let reply!: ServerResponse;
  const request = await connectTo((_, response) => {
    reply = response;
    response.write("first");
  });
  const chunks = request("/api/chat").iterator();
  expect(String((await chunks.next()).value)).toBe("first");
  reply.destroy();
  await expect(chunks.next()).rejects.toThrow("NGHTTP2_INTERNAL_ERROR");
});

test("a request in another one's body is no request over HTTP/2 either", async () => {
  const request = await connectTo(answerWithAddress);
  expect(await text(request("/api/carrier", { endStream: false }).end(hiddenRequest))).toBe("/api/carrier");
  expect(await text(request("/api/next"))).toBe("/api/next");
});

test("whoever leaves before the host says that a body may come ends nothing", async () => {
  const settings = { ...readSettings({}), certificate: () => ({ cert, key }) };
  const server = createHostServer(settings, (_, response) => void response.end("here")).listen(0);
  onTestFinished(() => void server.close());
  await once(server, "listening");
  // Node tells of a stream a moment after it has come, and by then it can be gone.
  server.prependOnceListener("stream", (stream: ServerHttp2Stream) => stream.destroy());
  const session = connect(`https://localhost:${(server.address() as AddressInfo).port}`, { ca: cert });
  onTestFinished(() => session.destroy());
  session.request({ expect: "100-continue" }).on("error", () => {});
  expect(await text(session.request())).toBe("here");
});

test("a request that is taken back at once isn't begun", async () => {
  const begun: string[] = [];
  const settings = { ...readSettings({}), certificate: () => ({ cert, key }) };
  const server = createHostServer(settings, ({ url }, response) => {
    begun.push(url!);
    response.end();
  }).listen(0);
  onTestFinished(() => void server.close());
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  const socket = connectTls({ port, servername: "localhost", ca: cert, ALPNProtocols: ["h2"] });
  onTestFinished(() => void socket.destroy());
  // Node's own client would never send such a request.
  const frames = [
    "000000 04 00 00000000", // settings
    "000006 01 05 00000001 828784 410161", // GET /
    "000004 03 00 00000001 00000008", // taken back
    "000006 01 05 00000003 828785 410161", // GET /index.html
  ];
  socket.write("PRI * HTTP/2.0\r\n\r\nSM\r\n\r\n");
  socket.write(Buffer.from(frames.join("").replaceAll(" ", ""), "hex"));
  await vi.waitFor(() => expect(begun).toContain("/index.html"));
  expect(begun).toEqual(["/index.html"]);
});

test("what HTTP/2 forbids in an answer is left out, and web pages' names get a connection of their own", async () => {
  const request = await connectTo((_, response) => response.setHeader("http2-settings", "a").end("here"));
  expect(await text(request("/api/x"))).toBe("here");
  const [headers] = await once(request("/", {}, `${"0".repeat(32)}.pages.localhost`), "response");
  expect(headers[":status"]).toBe(421);
});

test("one that names no server finds the app, too, and nobody gets a protocol that they don't know", async () => {
  const host = await startSecureHost(answerWithAddress);
  const spoken = async (servername: string, ...ALPNProtocols: string[]) => {
    const socket = connectTls({
      port: Number(new URL(host.url).port),
      rejectUnauthorized: false,
      servername,
      ALPNProtocols,
    });
    onTestFinished(() => void socket.destroy());
    await once(socket, "secureConnect");
    return socket.alpnProtocol;
  };
  expect(await spoken("", "h2", "http/1.1")).toBe("h2");
  expect(await spoken(`${"0".repeat(32)}.pages.localhost`, "h2", "http/1.1")).toBe("http/1.1");
  await expect(spoken("localhost", "other")).rejects.toThrow("no application protocol");
});

test("a renewed certificate is shown without a restart, and one that can't be read ends nothing", async () => {
  vi.useFakeTimers({ toFake: ["setInterval"] });
  const told = vi.spyOn(console, "error").mockReturnValue();
  onTestFinished(() => {
    vi.useRealTimers();
    told.mockRestore();
  });
  const host = await startSecureHost(answerWithAddress);
  const shown = async () => {
    const session = connect(host.url, { rejectUnauthorized: false });
    const [, socket] = await once(session, "connect");
    session.destroy();
    return (socket as TLSSocket).getPeerX509Certificate()!.toString();
  };
  for (const [written, expected] of [
    [cert, cert],
    ["half a fi", cert],
    [renewedCert, renewedCert],
  ] as const) {
    writeFileSync(host.certFile, written);
    vi.advanceTimersByTime(60 * 60_000);
    expect(await shown()).toBe(expected);
  }
});

test("a browser that has left over HTTP/2 is known to have left", async () => {
  const server = createServer().listen(0);
  onTestFinished(() => void server.close());
  await once(server, "listening");
  const session = connect(`http://localhost:${(server.address() as AddressInfo).port}`);
  const asked = session.request();
  const [, response] = await once(server, "request");
  expect(hasLeft(response)).toBe(false);
  asked.close();
  await once(response, "close");
  expect(hasLeft(response)).toBe(true);
  session.destroy();
});
