import { createServer, type RequestListener, request, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";
import { onTestFinished } from "vitest";
import { freePort } from "./freePort";
import { readSettings } from "./settings";
import { startHost } from "./startHost";

export async function listen(answer: RequestListener, port = 0): Promise<{ server: Server; url: string }> {
  const server = createServer(answer);
  await new Promise<void>((resolve) => server.listen(port, "127.0.0.1", resolve));
  onTestFinished(() => {
    server.close();
    server.closeAllConnections();
  });
  return { server, url: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}

export const hiddenRequest = "GET /hidden HTTP/1.1\r\nhost: service\r\n\r\n";

/** Answers each request with its own address. The hidden one takes longer, so that its answer would meet the next. */
export const answerWithAddress: RequestListener = (request, response) => {
  const answer = () => setTimeout(() => response.end(request.url), request.url === "/hidden" ? 50 : 0);
  request.resume().on("end", answer);
};

interface TestHost {
  readonly url: string;
  /** A request as the app's own page sends it. */
  fetch(path: string, init?: RequestInit & { headers?: Record<string, string> }): Promise<Response>;
}

/** A host without an app, for one test, before the given service. */
export async function startTestHost(serviceUrl: string, environment: Record<string, string> = {}): Promise<TestHost> {
  const settings = readSettings({ PORT: String(await freePort()), API_URL: serviceUrl, ...environment });
  const host = await startHost(settings, async () => {});
  onTestFinished(() => host.close());
  return {
    url: host.url,
    fetch: (path, init) =>
      fetch(host.url + path, { ...init, headers: { origin: settings.appOrigin, ...init?.headers } }),
  };
}

/** Asks as a browser does that resolves every name below "localhost" to this machine. */
export async function browse(address: string, headers: Record<string, string> = {}, method = "GET", body = "") {
  const { host, port, pathname, search } = new URL(address);
  const length = body && { "content-length": Buffer.byteLength(body) };
  const options = {
    host: "127.0.0.1",
    port,
    path: pathname + search,
    method,
    headers: { host, ...length, ...headers },
  };
  return new Promise<{ status: number; cookies: string[]; headers: Record<string, unknown>; body: string }>(
    (resolve, reject) => {
      request(options, async (answer) => {
        const { statusCode, headers } = answer;
        resolve({ status: statusCode!, cookies: headers["set-cookie"] ?? [], headers, body: await text(answer) });
      })
        .on("error", reject)
        .end(body);
    },
  );
}
