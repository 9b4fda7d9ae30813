import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { handshakeTime, joinSockets, refuseSocket, upgrade } from "../forwardSocket";
import type { Settings } from "../settings";
import { askSite } from "./askSite";
import type { PageSite, PageSites } from "./PageSites";
import { isTrusted } from "./serviceAddress";
import { cookiesFor, decode, isSameSite } from "./siteCookies";
import { headersForSite } from "./siteHeaders";

/** Joins a page's websocket with its site's. The site sees the page's real origin and cookies. Fails where none may be. */
export function leadSocket(
  settings: Settings,
  sites: PageSites,
  site: PageSite,
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
): void {
  const own = new URL(site.origin);
  const [path, query = ""] = request.url!.split(/\?(.*)/s);
  const address = decode(query);
  if (path !== "/_host/socket" || !URL.canParse(address)) {
    refuseSocket(socket, 400);
    return;
  }
  const url = new URL(address.replace(/^ws/, "http"));
  // Nobody needs to be signed in for the service's pages, so they reach the service alone.
  if (site.rights && !isTrusted(settings, url)) {
    refuseSocket(socket, 403);
    return;
  }
  const cookie = isSameSite(url, own) ? cookiesFor(sites.jarOf(site), url, own) : "";
  const headers = { ...headersForSite(request, settings), ...upgrade, origin: own.origin, ...(cookie && { cookie }) };
  const options = { isOwn: !!site.rights, headers, agent: false, timeout: handshakeTime } as const;
  joinSockets(askSite(settings, url, options), socket, head);
}
