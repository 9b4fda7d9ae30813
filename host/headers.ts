import type { IncomingHttpHeaders, OutgoingHttpHeaders } from "node:http";

/** They speak of one connection, not of the message. */
const ofTheConnection = new Set([
  "connection",
  "keep-alive",
  "proxy-authenticate",
  "proxy-authorization",
  "proxy-connection",
  "te",
  "trailer",
  "transfer-encoding",
  "upgrade",
]);

/** A message's headers as they can be passed on, without the named ones. */
export function headersWithout(headers: IncomingHttpHeaders, ...names: string[]): OutgoingHttpHeaders {
  // Over HTTP/2 the request line stands among the headers, under names with a colon.
  const passed = ([name]: [string, unknown]) =>
    !ofTheConnection.has(name) && !names.includes(name) && !name.startsWith(":");
  return Object.fromEntries(Object.entries(headers).filter(passed));
}

/** What a request says to the service, without what only concerns the browser and the host. */
export function requestHeaders(headers: IncomingHttpHeaders): OutgoingHttpHeaders {
  const ofTheBrowser = Object.keys(headers).filter((name) => /^sec-(?!websocket)/.test(name));
  const ofTheHost = ["cookie", "host", "origin", "priority", "referer", "upgrade-insecure-requests"];
  const forTheHost = ["x-developer-proxy", "x-session"];
  return headersWithout(headers, ...ofTheHost, ...forTheHost, ...ofTheBrowser);
}

/** For answers that came from outside: even when opened as a document they can't act for the app. */
export const harmless = {
  "content-security-policy": "sandbox; default-src 'none'; style-src 'unsafe-inline'",
  "x-content-type-options": "nosniff",
};

/** Rules that an answer would set for the whole origin under which the host passes it on. */
export const originRules = ["alt-svc", "clear-site-data", "nel", "report-to", "strict-transport-security"];
