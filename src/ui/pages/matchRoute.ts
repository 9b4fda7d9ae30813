import type { AreaName } from "../../foundation/services";
import { type QueryCodecs, readQuery } from "./query";
import type { PageChunk } from "./routes";
import type { PageTransition } from "./transitions";

export const homePath = "/home";
const redirectLimit = 5;

/** A route of any path, without the types that its own path gives it. */
export interface AnyRoute {
  readonly page: () => Promise<PageChunk<object>>;
  readonly areas?: readonly AreaName[];
  readonly open?: true | ((query: object) => boolean);
  readonly parent?: string;
  readonly transition?: PageTransition;
  readonly guard?: (query: object) => string | undefined;
  readonly query?: QueryCodecs<object>;
  readonly restore?: (kept: unknown) => object | undefined;
}

export interface PageRequest {
  readonly location: string;
  /** What the caller gave. A bare address has none. */
  readonly parameters?: object | undefined;
  /** What the page had kept before a reload. */
  readonly kept?: unknown;
}

export interface MatchedPage {
  readonly path: string;
  readonly location: string;
  readonly route: AnyRoute;
  readonly parameters: object;
  readonly kept: unknown;
}

export type AnyRouteTable = Readonly<Record<string, AnyRoute | undefined>>;

/** Where the pages lead that aren't `open`. Undefined lets the user in. */
export type EntryRule = () => string | undefined;

function routeOf(routes: AnyRouteTable, path: string): AnyRoute {
  const route = routes[path];
  if (!route) throw new Error(`There is no page "${path}".`);
  return route;
}

/**
 * The pages that a request opens: the wanted one last, its parents below. Asks the guards of all of them, and follows
 * the locations that they return. Fails for an unknown or unreadable location.
 */
export function matchRoute(
  routes: AnyRouteTable,
  entryRule: EntryRule,
  request: PageRequest,
  redirects = redirectLimit,
): MatchedPage[] {
  const url = new URL(request.location, "https://app");
  const path = url.pathname === "/" ? homePath : url.pathname;
  const paths = [path];
  for (let parent = routeOf(routes, path).parent; parent; parent = routeOf(routes, parent).parent)
    paths.unshift(parent);

  const pages: MatchedPage[] = [];
  for (const each of paths) {
    const route = routeOf(routes, each);
    const query = readQuery<object>(route.query ?? {}, url.searchParams);
    const isOpen = typeof route.open === "function" ? route.open(query) : route.open;
    const other = (isOpen ? undefined : entryRule()) ?? route.guard?.(query);
    if (other !== undefined) {
      if (redirects === 0) throw new Error(`Too many redirects, the last one to ${other}.`);
      return matchRoute(routes, entryRule, { location: other }, redirects - 1);
    }
    const wanted = each === path ? request : { location: each };
    const memory = wanted.parameters ?? (route.restore ? route.restore(wanted.kept) : {});
    if (!memory) throw new Error(`"${each}" can't be opened by its address alone.`);
    const location = each === path ? each + url.search : each;
    pages.push({ path: each, location, route, parameters: { ...query, ...memory }, kept: wanted.kept });
  }
  return pages;
}
