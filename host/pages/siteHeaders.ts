import type { IncomingHttpHeaders, IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { callerAddress, headersWithout } from "../headers";
import type { Settings } from "../settings";

const notForSites =
  /^(cookie|host|content-length|origin|priority|referer|upgrade-insecure-requests|sec-(fetch|purpose).*|service-worker.*|x-host-.*|via|forwarded|x-forwarded.*|x-real-ip|.*client-ip|.*connecting-ip)$/;

/**
 * Rules for a whole origin, which is the host's here, and what a browser or a proxy would take for the host's own word.
 */
const notForPages =
  /^(set-cookie|location|content-security-policy.*|x-frame-options|strict-transport-security|clear-site-data|origin-agent-cluster|alt-svc|service-worker-.*|secure-session-.*|speculation-rules|www-authenticate|report.*|nel|cross-origin-.*|access-control-.*|x-host-.*|x-accel-.*|x-(lighttpd-)?send-?file.*)$/;

/** The service alone hears who asks. */
export const callerHeader = "x-forwarded-for";

function without(headers: IncomingHttpHeaders, names: RegExp): OutgoingHttpHeaders {
  return headersWithout(headers, ...Object.keys(headers).filter((name) => names.test(name)));
}

/** What a page may say to a site. */
export const pageHeaders = (headers: IncomingHttpHeaders) => without(headers, notForSites);

/** What the browser says to the site behind a page's name. */
export function headersForSite(request: IncomingMessage, settings: Settings): OutgoingHttpHeaders {
  return { ...pageHeaders(request.headers), [callerHeader]: callerAddress(request, settings) };
}

/** What the site says to its page. */
export const headersForPage = (headers: IncomingHttpHeaders) => without(headers, notForPages);

/** What a browser tells of itself wherever it goes. */
export function browserHeaders(request: IncomingMessage, settings: Settings): OutgoingHttpHeaders {
  const isKept = ([name]: [string, unknown]) => /^(user-agent|accept-language|sec-ch-.*|x-forwarded-for)$/.test(name);
  return Object.fromEntries(Object.entries(headersForSite(request, settings)).filter(isKept));
}
