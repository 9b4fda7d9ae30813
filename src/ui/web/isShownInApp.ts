import { services } from "../../foundation/services";
import { type ServiceRole, startRecord } from "../../foundation/startRecord";

const sites = ["web", "search", "artifacts"] as const satisfies ServiceRole[];

let keepsCookies: boolean | undefined;

/**
 * Without cookies in frames the host shows nobody's pages. The first page tells whether this browser keeps them, and
 * later ones change nothing: a page can push out the cookies of all.
 */
export function noteCookies(areKept: boolean): boolean {
  keepsCookies ??= areKept;
  return keepsCookies;
}

/** Whether the host can show a web page within the app. All others open outside. */
export function isShownInApp({ host, origin }: URL): boolean {
  const { publicHosts, foreignPages } = startRecord();
  const { production, development } = publicHosts;
  const names = sites.flatMap((site) => [production[site], development[site]]);
  return (
    names.includes(host) ||
    names.includes(origin) ||
    (foreignPages && keepsCookies !== false && services.accountSession.sessionMark !== undefined)
  );
}
