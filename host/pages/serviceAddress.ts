import type { ServiceRole } from "../../src/foundation/startRecord";
import type { Settings } from "../settings";

/** Which of the service's hosts an address means. The local one plays them all at one address. */
export function rolesAt({ services, publicHosts }: Settings, { host, origin }: URL): ServiceRole[] {
  const { production, development } = publicHosts;
  const isAt = (role: ServiceRole) => [production[role], development[role]].some((it) => it === host || it === origin);
  return (Object.keys(services) as ServiceRole[]).filter(isAt);
}

const isBelow = (name: string, domains: readonly string[]) => domains.some((domain) => `.${name}`.endsWith(domain));

/** Whether a page at this address speaks for the service. */
export function isTrusted(settings: Settings, url: URL): boolean {
  return (
    rolesAt(settings, url).length > 0 || (url.protocol === "https:" && isBelow(url.hostname, settings.trustedDomains))
  );
}

/** All domains of the service, each with a leading dot. */
export function serviceDomains({ publicHosts, trustedDomains }: Settings): string[] {
  const hosts = Object.values(publicHosts).flatMap((hosts) => Object.values(hosts));
  const names = hosts.map((host) => new URL(host.startsWith("http://") ? host : `https://${host}`).hostname);
  return [...new Set([...trustedDomains, ...names.map((name) => `.${name}`)])];
}
