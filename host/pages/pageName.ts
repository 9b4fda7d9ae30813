import { wayName } from "../../src/ui/web/workersHome";
import type { Settings } from "../settings";

/** The name of a web page's site in a request's host, if the request is for a web page at all. */
export function pageNameIn(host: string, { pagesOrigin }: Pick<Settings, "pagesOrigin">): string | undefined {
  const domain = new URL(pagesOrigin).host.slice(1);
  const name = host.endsWith(domain) ? host.slice(0, -domain.length) : "";
  return name === wayName || /^[0-9a-f]{32}$/.test(name) ? name : undefined;
}
