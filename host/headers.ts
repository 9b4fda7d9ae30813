import type { IncomingHttpHeaders, IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { isIPv6, type Socket } from "node:net";
import type { Settings } from "./settings";

/** They are about one connection, so they aren't passed on. */
const ofTheConnection = new Set([
  "connection",
  "expect",
  "http2-settings",
  "keep-alive",
  "proxy-authenticate",
  "proxy-authorization",
  "proxy-connection",
  "te",
  "trailer",
  "transfer-encoding",
  "upgrade",
]);

/** In characters. Honest headers are shorter, and lists of a hundred thousand characters take long to read. */
export const longestHeader = 2 ** 14;

/**
 * Whether no header is too long to be read. Cookies don't count: each has a limit of its own, and there can be many.
 */
export function areShort(headers: IncomingHttpHeaders): boolean {
  // Over HTTP/2 the address is one of them.
  const isShort = ([name, value]: [string, string | string[] | undefined]) =>
    value!.length <= longestHeader || /^(cookie|set-cookie|:path)$/.test(name);
  return Object.entries(headers).every(isShort);
}

/** A message's headers as they can be passed on, without the named ones. */
export function headersWithout(headers: IncomingHttpHeaders, ...names: string[]): OutgoingHttpHeaders {
  // Over HTTP/2 the request line stands among the headers, under names with a colon.
  const passed = ([name, value]: [string, unknown]) =>
    value !== undefined && !ofTheConnection.has(name) && !names.includes(name) && !name.startsWith(":");
  // This one goes first. Behind a length, Node would garble a file's name, whose characters could then end the line and
  // begin another header.
  return Object.fromEntries(Object.entries({ "content-disposition": undefined, ...headers }).filter(passed));
}

/** Headers that only the browser and the host can use, and those by which only a proxy may say who asks, and how. */
const notForTheService =
  /^(cookie|host|origin|priority|referer|upgrade-insecure-requests|sec-(?!websocket).*|x-developer-proxy|x-last-word|x-session|via|forwarded|x-forwarded.*|x-real-ip|.*client-ip|.*connecting-ip)$/;

/** What a request says to the service, and from which address it came. */
export function requestHeaders(request: IncomingMessage, settings: Settings): OutgoingHttpHeaders {
  const hidden = Object.keys(request.headers).filter((name) => notForTheService.test(name));
  return { ...headersWithout(request.headers, ...hidden), "x-forwarded-for": callerAddress(request, settings) };
}

/** Whether a connection is the trusted proxy's, and so that of everybody behind it. */
export function isOfProxy({ remoteAddress: address }: Socket, { trustedProxy }: Settings): boolean {
  if (trustedProxy === "host") return true;
  return !!address && !!trustedProxy?.check(address, isIPv6(address) ? "ipv6" : "ipv4");
}

/** The address behind the connection. A trusted proxy's last word in the header takes its place. */
export function callerAddress({ socket, headers }: IncomingMessage, settings: Settings): string {
  const told = isOfProxy(socket, settings) ? String(headers["x-forwarded-for"] ?? "").split(",") : [];
  return told.at(-1)?.trim() || socket.remoteAddress || "";
}

/** More than any browser sends. A request has room for hundreds of thousands, which would hold up everybody else. */
const mostCookies = 1000;

/** The cookies that a request brings, each with its name and value. */
export const cookiesIn = (header = "") => header.split("; ", mostCookies).filter(Boolean);

/** The name under which the browser found the host. */
export function hostOf({ headers }: IncomingMessage): string {
  return headers.host ?? String(headers[":authority"] ?? "");
}

/** Where a redirect leads. Many servers send characters beyond ASCII as they are, which Node takes for Latin-1. */
export function redirectAddress(location: string, from: URL): URL {
  return new URL(
    location.replace(/[\x80-\xff]/g, (byte) => `%${byte.charCodeAt(0).toString(16).toUpperCase()}`),
    from,
  );
}

/** For answers that came from outside: even when opened as a document they can't act for the app. */
export const harmless = {
  "content-security-policy": "sandbox; default-src 'none'; style-src 'unsafe-inline'",
  "x-content-type-options": "nosniff",
};

/** For pages behind shared links: they may show pictures, too. */
export const harmlessWithPictures = {
  ...harmless,
  "content-security-policy": `${harmless["content-security-policy"]}; img-src http: https: data:`,
};

/** Rules that an answer would set for the whole origin under which the host passes it on. */
export const originRules = ["alt-svc", "clear-site-data", "nel", "report-to", "strict-transport-security"];
