import type { ServiceRole } from "../src/foundation/startRecord";
import type { Settings } from "./settings";

export interface ServiceTarget {
  readonly role: ServiceRole;
  readonly to: URL;
  readonly path: string;
}

/** The app reaches the service's API under "/api/…" and its other hosts under "/service/web/…", "/service/agent/…" etc. */
export function serviceTarget(services: Settings["services"], path: string): ServiceTarget | undefined {
  if (path.startsWith("/api/")) return { role: "api", to: services.api, path };
  const [, role, rest] = /^\/service\/(web|search|agent|artifacts)(\/.*)/.exec(path) ?? [];
  return role && rest ? { role: role as ServiceRole, to: services[role as ServiceRole], path: rest } : undefined;
}
