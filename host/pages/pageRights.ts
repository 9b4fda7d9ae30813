import type { ServiceRole } from "../../src/foundation/startRecord";

/**
 * What a page of the service may do in its frame: "read" shows itself and asks for nothing but further pages, "ask"
 * also calls the service, "act" does so for the signed-in user. No script in a page gets further than that.
 */
export type PageRights = "read" | "ask" | "act";

/** The pages that need more than "read", by the beginning of their path. */
const needs: Partial<Record<ServiceRole, Readonly<Record<string, PageRights>>>> = {
  web: { "/login": "ask", "/email-auth": "ask", "/feedback": "act", "/webapp/": "act" },
  search: { "/answers": "act" },
};

/** Several of the service's sites can stand at one address, as the local ones do. */
export function pageRights(sites: readonly ServiceRole[], path: string): PageRights {
  const found = sites.flatMap((site) => Object.entries(needs[site] ?? {})).find(([start]) => path.startsWith(start));
  return found?.[1] ?? "read";
}
