import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { ForbiddenAddress } from "../askOutside";
import type { Settings } from "../settings";
import { answerFrom } from "./askSite";
import { letGo } from "./bodies";
import { askBefore, checkAllowed } from "./cors";
import { followRedirects, type SiteQuestion } from "./followRedirects";
import type { PageSite, PageSites } from "./PageSites";
import { isTrusted } from "./serviceAddress";
import { cookiesFor, isSameSite, relationOf } from "./siteCookies";

/** Where an answer comes from, if the site has led on from the address that was asked. */
export const endHeader = "x-host-end";

/** A request of a page, as its browser would have sent it to the real address. */
export interface PageRequest extends SiteQuestion {
  readonly url: URL;
  readonly mode: string;
  readonly credentials: string;
  /** Empty for what scripts ask. */
  readonly destination: string;
  /** The page's real address, if it may be told. */
  readonly referrer: URL | undefined;
  readonly signal: AbortSignal;
}

/**
 * Asks for what a page of `site` wants. The browser takes every answer for one of the page's own site, so the host
 * checks CORS, at each redirect. Returns undefined for an answer that the page may cause but not read.
 */
export async function askSiteForPage(
  settings: Settings,
  sites: PageSites,
  site: PageSite,
  request: PageRequest,
): Promise<IncomingMessage | undefined> {
  const { mode, credentials, destination, referrer, signal } = request;
  const own = new URL(site.origin);
  const isOwn = !!site.rights;
  let foreign = false;

  const { answer, url: end } = await followRedirects(request.url, request, async (url, { method, headers, body }) => {
    const onlyReads = /^(GET|HEAD)$/.test(method) && !url.pathname.startsWith("/api/");
    if (site.rights === "read" && !onlyReads) throw new ForbiddenAddress();
    if (site.rights && !isTrusted(settings, url)) throw new ForbiddenAddress();
    foreign ||= url.origin !== own.origin;
    // What an "object" element shows is the page's own, and the page can read it.
    if (foreign && (mode === "same-origin" || mode === "navigate")) throw new ForbiddenAddress();
    const cors = foreign && mode === "cors";
    // Without CORS no cookies, not even within the domain: the page can read the answer, which a browser would hide.
    const withCookies = (foreign ? cors && credentials === "include" : credentials !== "omit") && isSameSite(url, own);
    const sent: OutgoingHttpHeaders = {
      ...headers,
      "sec-fetch-dest": destination || "empty",
      "sec-fetch-mode": mode,
      "sec-fetch-site": relationOf(own, url),
    };
    if (referrer) sent.referer = foreign ? `${own.origin}/` : referrer.href;
    if (withCookies) sent.cookie = cookiesFor(sites.jarOf(site), url, own);
    if (cors || !/^(GET|HEAD)$/.test(method)) sent.origin = own.origin;
    const ask = (method: string, headers: OutgoingHttpHeaders, body?: SiteQuestion["body"]) =>
      answerFrom(settings, url, { isOwn, method, headers, body, signal });
    if (cors) await askBefore(url, own.origin, method, sent, credentials === "include", ask);
    const answer = await ask(method, sent, body);
    if (withCookies) sites.keepCookies(site, answer.headers["set-cookie"], url, true);
    if (cors) checkAllowed(answer, own.origin, credentials === "include");
    return answer;
  });

  answer.headers[endHeader] = end === request.url ? undefined : end.href;

  // Scripts may send this but not read the answer. Pictures and the like have a destination.
  if (!foreign || mode !== "no-cors" || destination) return answer;
  letGo(answer);
  return undefined;
}
