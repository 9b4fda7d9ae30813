import { currentAccount } from "../../foundation/account";
import { watchHost } from "../../foundation/requests/watchHost";
import { services } from "../../foundation/services";
import type { PageFailure, PageOpening, PagePlace, PageProgress, PageQuestion } from "./frameMessages";
import { pageEnvironment } from "./pageEnvironment";

/**
 * The host answers by itself, before it has heard of the site. With the first page of a run its process for web pages has
 * to begin, though, which it gives up after a minute. In ms.
 */
const longestWait = 65_000;

/** Why a frame has no page to show: the site's or the host's fault, no network, or the user has had enough. */
export type FrameFailure = PageFailure | "offline" | "stopped";

export class PageRefusal extends Error {
  readonly reason: FrameFailure;

  constructor(reason: FrameFailure) {
    super(`The page can't be shown: ${reason}`);
    this.reason = reason;
  }
}

export async function askHost(method: "GET" | "POST" | "DELETE", path: string, body?: unknown): Promise<Response> {
  const { sessionMark } = services.accountSession;
  const unreachable = new AbortController();
  const stopWatching = watchHost(() => unreachable.abort());
  try {
    return await fetch(path, {
      method,
      headers: {
        ...(body !== undefined && { "content-type": "application/json" }),
        ...(sessionMark && { "x-session": sessionMark }),
      },
      ...(body !== undefined && { body: JSON.stringify(body) }),
      signal: AbortSignal.any([unreachable.signal, AbortSignal.timeout(longestWait)]),
    });
  } finally {
    stopWatching();
  }
}

/** What the last frames were let in with. */
let proof: string | undefined;

/** A frame wasn't let in: the next one fetches the proof anew. */
export function forgetProof(): void {
  proof = undefined;
}

/** In characters, as JSON. The host takes no longer one. */
const longestState = 90_000;

/** A page can keep anything in its history. What can't be sent is left behind. */
function sendable({ state, y }: PagePlace): PagePlace {
  try {
    return (JSON.stringify(state)?.length ?? 0) < longestState ? { state, y } : { y };
  } catch {
    return { y }; // it's no JSON
  }
}

/** Asks for a way into a page, which leads one frame there once. */
export async function askForPage(question: PageQuestion): Promise<PageOpening> {
  const restore = question.restore && sendable(question.restore);
  const environment = await pageEnvironment();
  const response = await askHost("POST", "/pages", { ...question, restore, environment, proof }).catch(() => undefined);
  if (!response) throw new PageRefusal("offline");
  if (!response.ok) throw new PageRefusal(response.status < 500 ? "forbidden" : "unreachable");
  const opening = (await response.json()) as PageOpening;
  sites.set(opening.origin, Promise.resolve(opening.site));
  proof = opening.proof;
  return opening;
}

/** Between two questions about a page that hasn't come yet, in ms. */
const turn = 1000;
/** The host gives a silent site up long before. */
const longestWay = 60_000;
/** How many requests in a row may get lost. */
const mostLost = 3;

/** Waits for a page as long as it's wanted. Returns how the way has ended if it leads to no page. */
export async function endWithoutPage(id: string, isWanted: () => boolean): Promise<PageProgress | undefined> {
  const start = Date.now();
  for (let lost = 0; lost < mostLost; ) {
    await new Promise((resolve) => setTimeout(resolve, turn));
    if (!isWanted()) return undefined;
    const progress = await progressOf(id).catch(() => undefined);
    lost = progress ? 0 : lost + 1;
    if (!isWanted()) return undefined;
    if (progress && progress.state !== "asked" && progress.state !== "shown") return progress;
    if (Date.now() - start > longestWay) throw new PageRefusal("silent");
  }
  throw new PageRefusal("offline");
}

async function progressOf(id: string): Promise<PageProgress> {
  const response = await askHost("GET", `/pages/${id}`);
  if (!response.ok) throw new Error(`The host doesn't know how far the page is: ${response.status}`);
  return response.json();
}

/** It would end by itself, too. */
export async function stopPage(id: string): Promise<void> {
  await askHost("DELETE", `/pages/${id}`).catch(() => {});
}

/** The host forgets all logins, and gives each site a new name, under which nothing is stored. */
export async function forgetSites(): Promise<void> {
  const response = await askHost("DELETE", "/pages");
  if (!response.ok) throw new Error(`The host keeps the sites' data: ${response.status}`);
  sites.clear();
}

/** By the origins that frames have. */
const sites = new Map<string, Promise<string | undefined>>();
currentAccount.subscribe(() => sites.clear());

/** The real origin behind a frame's, which only the host can tell. A page could claim any. */
export function siteOf(origin: string): Promise<string | undefined> {
  const known = sites.get(origin);
  if (known) return known;
  const asked = askForSite(origin).catch(() => {
    sites.delete(origin);
    return undefined;
  });
  sites.set(origin, asked);
  return asked;
}

async function askForSite(origin: string): Promise<string | undefined> {
  const response = await askHost("GET", `/pages/site?origin=${encodeURIComponent(origin)}`);
  if (!response.ok) throw new Error(`The host doesn't tell the site: ${response.status}`);
  return ((await response.json()) as { site?: string }).site;
}
