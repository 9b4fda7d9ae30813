import { services } from "../../foundation/services";
import { type ServiceRole, startRecord } from "../../foundation/startRecord";

const sites = ["web", "search", "artifacts"] as const satisfies ServiceRole[];

let refusesCookies = false;

/** This browser keeps no cookies in frames, without which the host shows nobody's pages. */
export function noteRefusedCookies(): void {
  refusesCookies = true;
}

/** Whether the host can show a web page within the app. All others open outside. */
export function isShownInApp({ host, origin }: URL): boolean {
  const { publicHosts, foreignPages } = startRecord();
  const { production, development } = publicHosts;
  const names = sites.flatMap((site) => [production[site], development[site]]);
  return (
    names.includes(host) ||
    names.includes(origin) ||
    (foreignPages && !refusesCookies && services.accountSession.sessionMark !== undefined)
  );
}
