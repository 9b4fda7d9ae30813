import { shownDigest, withDigest } from "../scripts/digests";

/*
 * Sends all that a page asks for through the host, so that scripts, modules, fonts and calls work unchanged. The host puts
 * the site's key in, by which it knows the site also after a restart.
 */
declare const self: ServiceWorkerGlobalScope;
declare const site: {
  readonly key: string;
  readonly version: string;
  /** The page that waits for this worker. */
  readonly first: string;
  /** As in the bridge's facts. */
  readonly domains?: readonly string[];
};

/** The answer for `site.first`, on its way while the browser still gets this worker ready. */
let first: Promise<Response> | undefined;

self.addEventListener("install", () => {
  void self.skipWaiting();
  first = askForPage(site.first);
  first.catch(() => {});
});

self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { hostname, protocol } = new URL(request.url);
  const isForHost = !site.domains || site.domains.some((domain) => `.${hostname}`.endsWith(domain));
  if (request.mode === "navigate") event.respondWith(answerPage(event));
  else if (/^https?:$/.test(protocol) && isForHost) {
    const isOwn = isOwnCall(request);
    // By this one a page says that an upload follows at once.
    const isAhead = request.url.endsWith("/_host/written");
    if (isOwn && isKnown && !isCrowded && !isAhead) return;
    isKnown ||= isAhead;
    event.respondWith(ask(event));
    if (isOwn) event.waitUntil(becomeKnown());
  }
});

/** The host knows the page without its key, since it keeps an answer open. That breaks off when the host begins anew. */
let isKnown = false;
let isAsking = false;

/** The host is told the key once more, and for a while knows the page without it. */
async function becomeKnown(): Promise<void> {
  if (isAsking) return;
  isAsking = true;
  try {
    const answer = await fetch("/_host/known", { headers: { "x-host-key": site.key } });
    isKnown = answer.ok;
    await answer.text();
  } catch {
    // The host has come to its end.
  }
  isAsking = isKnown = false;
}

/** The page has so many cookies that its proof has to go again and again. */
let isCrowded = false;

/** Calls that go to the page's own name find the host by themselves: in less time, and uploads tell their progress. */
function isOwnCall({ url, destination, credentials }: Request): boolean {
  return url.startsWith(`${location.origin}/`) && !destination && credentials !== "omit";
}

async function answerPage({ preloadResponse, request }: FetchEvent): Promise<Response> {
  const { pathname, search } = new URL(request.url);
  const isFirst = pathname + search === site.first;
  const answer = await (isFirst ? first : preloadResponse);
  if (isFirst) first = undefined;
  else if (answer) return answer;
  // From now on the browser asks by itself, and tells the host which worker is there.
  const { navigationPreload } = self.registration;
  void navigationPreload.enable();
  void navigationPreload.setHeaderValue(site.version);
  return answer ?? askForPage(request.url);
}

/** A frame gets in that way only with an address from the app. */
const askForPage = (address: string) =>
  fetch(address, { headers: { "x-host-page": site.version }, redirect: "manual" });

/** In such times the app fetches the proof again, in ms. */
const waits = [300, 700, 2000];

async function ask({ request, clientId }: FetchEvent): Promise<Response> {
  const { url, method, mode, credentials, destination, cache, referrer, integrity, signal } = request;
  const { origin, pathname } = new URL(url);
  const isForHost = origin === location.origin && pathname.startsWith("/_host/");
  // The page's policy would take any site's script or picture for the page's own, and without CORS the page could read all
  // answers. Only calls with CORS go that way.
  const isCall = !destination && pathname.startsWith("/_host/ask/cors/");
  if (isForHost && pathname.startsWith("/_host/ask/") && !isCall) return Response.error();
  const headers = new Headers(request.headers);
  headers.set("x-host-key", site.key);
  const body = /^(GET|HEAD)$/.test(method) ? null : await bodyOf(request);
  // The browser's cache keeps answers by address, and not all ways to ask may see the same.
  const kind = `${mode}/${credentials}/${destination || "empty"}`;
  const digest = shownDigest(integrity);
  const asked = digest === integrity ? url : withDigest(url, digest);
  const address = isForHost ? url : `/_host/ask/${kind}?${encodeURIComponent(asked)}`;
  const send = () => fetch(address, { method, headers, body, cache, referrer, signal });
  let answer = await send();
  for (const wait of waits) {
    if (answer.headers.get("x-host-error") !== "unproven") break;
    isCrowded = true;
    (await self.clients.get(clientId))?.postMessage("unproven");
    await new Promise((resolve) => setTimeout(resolve, wait));
    answer = await send();
  }
  if (answer.headers.has("x-host-error")) return Response.error();
  const content = answer.ok ? await withBridge(answer, url) : answer.body;
  // A new answer: one passed on brings its own address, and relative ones in styles would count from there. With these
  // states it may have no body, not even an empty one.
  return new Response([204, 205, 304].includes(answer.status) ? null : content, answer);
}

/** Files are large, and texts come sooner without one. */
function bodyOf(request: Request): Promise<BodyInit> {
  const isText = /^(text|application)\/(plain|[\w.+-]*json|x-www-form-urlencoded)/i;
  return isText.test(request.headers.get("content-type") ?? "") ? request.arrayBuffer() : request.blob();
}

/** The page has marked the scripts of its workers. They have a bridge of their own, which comes first. */
async function withBridge(answer: Response, url: string): Promise<Blob | Response["body"]> {
  const [, kind] = /#.*&_host=(module|script)$/.exec(url) ?? [];
  if (!kind) return answer.body;
  const bridge = `"/_host/frame/inWorker.js"`;
  return new Blob([kind === "module" ? `import ${bridge};` : `importScripts(${bridge});`, await answer.blob()]);
}
