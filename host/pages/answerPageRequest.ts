import { existsSync } from "node:fs";
import type { OutgoingHttpHeaders } from "node:http";
import type { Settings } from "../settings";
import { askForPage, seenWithCors } from "./askForPage";
import { passOn } from "./bodies";
import { bodyOf } from "./followRedirects";
import { hostScript } from "./hostScripts";
import type { NameRequest } from "./NameRequest";
import { addressAt, type PageSite, type PageSites } from "./PageSites";
import { cookieHeaders, keepWritten, writtenIn } from "./siteCookies";
import { browserHeaders, headersForPage, headersForSite } from "./siteHeaders";
import type { Visits } from "./Visits";

/** Answers what a page of `site` asks for after it has been shown. */
export async function answerPageRequest(
  settings: Settings,
  sites: PageSites,
  visits: Visits,
  site: PageSite,
  asked: NameRequest,
): Promise<void> {
  const { request, response, path, name, cookies } = asked;
  const [place, query = ""] = path.split(/\?(.*)/s);
  const [, tool] = /^\/_host\/tools\/(\w+)\.js$/.exec(place!) ?? [];
  if (tool) {
    const file = `tools/${tool}.ts`;
    const { text } = existsSync(new URL(file, import.meta.url)) ? await hostScript(file, "esm") : { text: "" };
    response.writeHead(200, { "content-type": "text/javascript", "cache-control": "max-age=3600" }).end(text);
    return;
  }

  // The browser names the page by its name here.
  const referrer = asked.header("referer") ? addressAt(site, pathOf(asked.header("referer"))) : undefined;
  const page = referrer ?? addressAt(site, "/");
  const jar = sites.jarOf(site);
  const written = writtenIn(cookies);
  keepWritten(jar, written, page.href);
  if (written.length) sites.cookiesChanged(site);
  const changes = () => cookieHeaders(jar, cookies, page.href, sites.passOf(name));
  if (place === "/_host/written") {
    response.writeHead(204, changes()).end();
    return;
  }

  const own = sites.originOf(site);
  const realAddress = (address: string) =>
    address.startsWith(`${own}/`) ? addressAt(site, address.slice(own.length)) : new URL(address);
  const { owners, within } = site;
  if (place === "/_host/form") {
    const { "content-type": type } = request.headers;
    const headers = { ...browserHeaders(request.headers), "content-type": type };
    const url = realAddress(decodeURIComponent(query));
    const visit = visits.begin({
      url,
      owners,
      within,
      from: page,
      headers,
      method: "POST",
      body: await bodyOf(request),
    });
    await visit.found.catch(() => {}); // the frame learns why
    response.writeHead(200, { "content-type": "text/plain" }).end(visit.id);
    return;
  }

  const stopping = new AbortController();
  response.on("close", () => stopping.abort());
  if (place === "/_host/favicon") {
    // Most sites have none at the usual place, which the browser would report as an error.
    const url = addressAt(site, "/favicon.ico");
    const sent = { url, method: "GET", headers: browserHeaders(request.headers), referrer, signal: stopping.signal };
    const icon = await askForPage(settings, sites, site, {
      ...sent,
      mode: "no-cors",
      credentials: "omit",
      destination: "image",
    });
    icon?.resume();
    response.writeHead(200, { "content-type": "text/plain" }).end(icon?.statusCode === 200 ? url.href : "");
    return;
  }

  const [, mode, credentials, kind] = /^\/_host\/ask\/([\w-]+)\/([\w-]+)\/([\w-]+)$/.exec(place!) ?? [];
  const url = mode ? realAddress(decodeURIComponent(query)) : addressAt(site, path);
  const answer = await askForPage(settings, sites, site, {
    url,
    method: request.method!,
    headers: headersForSite(request.headers),
    body: await bodyOf(request),
    mode: mode ?? "same-origin",
    credentials: credentials ?? "include",
    destination: kind === "script-call" ? "" : (kind ?? asked.header("sec-fetch-dest").replace("empty", "")),
    referrer,
    signal: stopping.signal,
  });
  if (!answer) {
    response.writeHead(204, changes()).end();
    return;
  }
  const passed = headersForPage(answer.headers);
  const isForeign = mode === "cors" && url.origin !== site.origin;
  const headers: OutgoingHttpHeaders = isForeign
    ? seenWithCors(passed, answer.headers["access-control-expose-headers"])
    : passed;
  response.writeHead(answer.statusCode!, { ...headers, ...changes() });
  passOn(answer, response);
}

const pathOf = (address: string) => {
  const { pathname, search } = new URL(address);
  return pathname + search;
};
