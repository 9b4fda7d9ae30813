import { keepShare } from "./launch/keepShare.worker";
import { openMessage, showMessage } from "./launch/push/openedMessages.worker";

/**
 * Lets the app open without a network. While the host answers, the app's page comes from there, so that a reload always
 * brings the newest version. The files that the page names have a digest in their names and come from the device.
 */
declare const self: ServiceWorkerGlobalScope;

/** The build puts this in. */
declare const built: { readonly version: string; readonly files: readonly string[] };

const page = "/";
/** How long the host may take to answer before the page on the device is shown, in ms. */
const patience = 3000;
const cacheName = `app ${built.version}`;
/** Other projects may have caches under the same address, such as localhost. */
const isOwnCache = (name: string) => /^app [0-9a-f]{16}$/.test(name);

self.addEventListener("install", (event) => event.waitUntil(install()));
self.addEventListener("activate", (event) => event.waitUntil(activate()));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (origin !== self.location.origin) return;
  if (request.method === "POST" && pathname === "/open") event.respondWith(keepShare(request));
  if (request.method !== "GET") return;
  if (pathname.startsWith("/assets/")) event.respondWith(answerFile(request));
  else if (request.mode === "navigate" && !/^\/(api|service|media)(\/|$)/.test(pathname)) {
    event.respondWith(answerPage(event));
  }
});

self.addEventListener("push", (event) => event.waitUntil(showMessage(self, event.data)));
self.addEventListener("notificationclick", (event) => event.waitUntil(openMessage(self, event.notification)));

async function install(): Promise<void> {
  const cache = await caches.open(cacheName);
  await cache.add(new Request(page, { cache: "reload" }));
  // One at a time, since the user is at work meanwhile and may have a slow line.
  for (const file of built.files) {
    const known = await findFile(file);
    // Over a bad network one of so many files may get lost, so each has a second try.
    await (known ? cache.put(file, known) : cache.add(file).catch(() => cache.add(file)));
  }
  await self.skipWaiting();
}

/** The former version's files stay for tabs that still run it. */
async function activate(): Promise<void> {
  const names = (await caches.keys()).filter(isOwnCache);
  await Promise.all(names.slice(0, -2).map((name) => caches.delete(name)));
  await self.registration.navigationPreload?.enable();
  await self.clients.claim();
}

/** Looks in this version's cache, then in the former one's, whose files some tabs still need. */
async function findFile(file: string | Request): Promise<Response | undefined> {
  const found = await caches.match(file, { cacheName });
  if (found) return found;
  const others = (await caches.keys()).filter(isOwnCache);
  return (await Promise.all(others.map((name) => caches.match(file, { cacheName: name })))).find(Boolean);
}

async function answerFile(request: Request): Promise<Response> {
  return (await findFile(request)) ?? fetch(request);
}

async function answerPage(event: FetchEvent): Promise<Response> {
  const answer = (async () => (await event.preloadResponse) ?? fetch(event.request))();
  event.waitUntil(answer.then(keepPage).catch(() => {}));
  const stored = caches.open(cacheName).then((cache) => cache.match(page));
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, patience));
  const inTime = await Promise.race([answer, tooLate]).catch(() => undefined);
  const isUsable = inTime?.ok || inTime?.type === "opaqueredirect";
  return isUsable ? inTime! : ((await stored) ?? answer);
}

/** Keeps the latest page, which contains the host's settings, but not a newer version's: its files aren't here yet. */
async function keepPage(answer: Response): Promise<void> {
  if (!answer.ok) return;
  const fresh = answer.clone();
  const named = (await fresh.clone().text()).match(/\/assets\/[^"]+/g) ?? [];
  const isComplete = named.length > 0 && named.every((file) => built.files.includes(file));
  if (isComplete) await (await caches.open(cacheName)).put(page, fresh);
}
