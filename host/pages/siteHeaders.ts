import type { IncomingHttpHeaders, OutgoingHttpHeaders } from "node:http";
import { headersWithout } from "../headers";

const notForSites =
  /^(cookie|host|content-length|expect|origin|priority|referer|upgrade-insecure-requests|sec-(fetch|purpose).*|service-worker.*|x-host-.*|via|forwarded|x-forwarded.*|x-real-ip|.*client-ip|.*connecting-ip)$/;

/** They hold for the origin itself, which is the host's here, or would be taken for the host's own word. */
const notForPages =
  /^(set-cookie|location|content-security-policy.*|x-frame-options|strict-transport-security|clear-site-data|origin-agent-cluster|alt-svc|service-worker-.*|speculation-rules|www-authenticate|report.*|nel|cross-origin-.*|access-control-.*|x-host-.*)$/;

function without(headers: IncomingHttpHeaders, names: RegExp): OutgoingHttpHeaders {
  return headersWithout(headers, ...Object.keys(headers).filter((name) => names.test(name)));
}

/** What the browser says to the site behind a page's name. */
export const headersForSite = (headers: IncomingHttpHeaders) => without(headers, notForSites);
/** What the site says to its page. */
export const headersForPage = (headers: IncomingHttpHeaders) => without(headers, notForPages);

/** What a browser tells of itself wherever it goes. */
export function browserHeaders(headers: IncomingHttpHeaders): OutgoingHttpHeaders {
  const names = Object.keys(headers).filter((name) => /^(user-agent|accept-language|sec-ch-.*)$/.test(name));
  return Object.fromEntries(names.map((name) => [name, headers[name]]));
}
