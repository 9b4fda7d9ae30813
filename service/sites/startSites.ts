import {
  createServer,
  type IncomingHttpHeaders,
  type IncomingMessage,
  type OutgoingHttpHeaders,
  type Server,
  type ServerResponse,
} from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";
import { drawInitials } from "../drawings/pictures";

export interface SiteRequest {
  readonly method: string;
  readonly url: URL;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
}

interface SiteAnswer {
  readonly status?: number;
  readonly headers?: OutgoingHttpHeaders;
  readonly body?: string | Buffer;
}

/** A website of somebody else's. A text is an HTML page. */
export type Site = (request: SiteRequest) => string | SiteAnswer | Promise<string | SiteAnswer>;

export interface RunningSites {
  /** By their host names, as the host's settings have them. */
  readonly addresses: Readonly<Record<string, string>>;
  readonly server: Server;
  close(): Promise<void>;
}

const icon: Site = ({ url }) => ({
  headers: { "content-type": "image/svg+xml" },
  body: drawInitials(url.hostname),
});

/** Plays websites under names that lead nowhere else. */
export async function startSites(sites: Readonly<Record<string, Site>>): Promise<RunningSites> {
  async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const { method = "GET", headers } = request;
    const url = new URL(`https://${headers.host}${request.url}`);
    const site = url.pathname === "/icon.svg" ? icon : sites[url.hostname];
    const answer = (await site?.({ method, headers, url, body: await text(request) })) ?? { status: 404 };
    const { status = 200, headers: more, body } = typeof answer === "string" ? { body: answer } : answer;
    // Like many real sites, these refuse frames.
    const usual = { "content-type": "text/html; charset=utf-8", "x-frame-options": "DENY" };
    response.writeHead(status, { ...usual, ...more }).end(body);
  }
  // The host runs in the same process, and a fault that nobody hears would end it.
  const server = createServer((request, response) => serve(request, response).catch(() => response.destroy()));
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return {
    server,
    addresses: Object.fromEntries(Object.keys(sites).map((name) => [name, address])),
    async close() {
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
    },
  };
}
