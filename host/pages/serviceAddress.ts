import type { ServiceRole } from "../../src/foundation/startRecord";
import type { Settings } from "../settings";

/** Which of the service's hosts an address means. The local one plays them all at one address. */
export function rolesAt({ services, publicHosts }: Settings, { host, origin }: URL): ServiceRole[] {
  const { production, development } = publicHosts;
  const isAt = (role: ServiceRole) => [production[role], development[role]].some((it) => it === host || it === origin);
  return (Object.keys(services) as ServiceRole[]).filter(isAt);
}

/** Whether a page at this address speaks for the service. */
export function isTrusted(settings: Settings, url: URL): boolean {
  const isBelow = (domain: string) => `.${url.hostname}`.endsWith(domain);
  return rolesAt(settings, url).length > 0 || (url.protocol === "https:" && settings.trustedDomains.some(isBelow));
}
