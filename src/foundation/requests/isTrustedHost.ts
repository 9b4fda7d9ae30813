import { startRecord } from "../startRecord";

/** Whether a host is one of the service's own. Nothing else decides what may speak for it. */
export function isTrustedHost(host: string): boolean {
  const name = `.${host.toLowerCase()}`;
  return startRecord().trustedDomains.some((domain) => name.endsWith(domain));
}
