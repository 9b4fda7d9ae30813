import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { handshakeTime, joinSockets, refuseSocket, upgrade } from "../forwardSocket";
import type { Settings } from "../settings";
import { askSite } from "./askSite";
import type { PageSite, PageSites } from "./PageSites";
import { cookiesFor, isSameSite } from "./siteCookies";
import { headersForSite } from "./siteHeaders";

/** Joins a page's websocket with its site's. The site sees the page's real origin and cookies. */
export function leadSocket(
  settings: Settings,
  sites: PageSites,
  site: PageSite,
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
): void {
  const own = new URL(site.origin);
  const [path, address] = request.url!.split(/\?(.*)/s);
  if (path !== "/_host/socket" || !URL.canParse(decodeURIComponent(address ?? ""))) {
    refuseSocket(socket, 400);
    return;
  }
  const url = new URL(decodeURIComponent(address!).replace(/^ws/, "http"));
  const cookie = isSameSite(url, own) ? cookiesFor(sites.jarOf(site), url, own) : "";
  const headers = { ...headersForSite(request, settings), ...upgrade, origin: own.origin, ...(cookie && { cookie }) };
  try {
    const options = { isOwn: !!site.rights, headers, agent: false, timeout: handshakeTime } as const;
    joinSockets(askSite(settings, url, options), socket, head);
  } catch {
    refuseSocket(socket, 403);
  }
}
