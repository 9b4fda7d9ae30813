import { isTrustedHost } from "../../foundation/requests/isTrustedHost";
import { startRecord } from "../../foundation/startRecord";

/** Whether a site may speak to the app: a trusted one over https, or the local service. */
export function isServicePage({ protocol, hostname, origin }: URL): boolean {
  if (protocol === "https:") return isTrustedHost(hostname);
  const { localService, publicHosts } = startRecord();
  return localService && Object.values(publicHosts).some((names) => Object.values(names).includes(origin));
}
