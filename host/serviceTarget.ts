import type { ServiceRole } from "../src/foundation/startRecord";
import type { Settings } from "./settings";

export interface ServiceTarget {
  readonly role: ServiceRole;
  readonly to: URL;
  readonly path: string;
}

/** Pictures and sounds of the service's web host. The app's build has nothing in these folders. */
export const pictureFolders = ["/assets/audio/", "/assets/icon/", "/assets/img/", "/assets/mobile/"];

/**
 * The app reaches the service's API under "/api/…" and its other hosts under "/service/web/…", "/service/agent/…" etc.
 * The local service goes by the app's own address, so its pictures do, too.
 */
export function serviceTarget({ services, localService }: Settings, path: string): ServiceTarget | undefined {
  if (path.startsWith("/api/")) return { role: "api", to: services.api, path };
  if (localService && pictureFolders.some((folder) => path.startsWith(folder)))
    return { role: "web", to: services.web, path };
  const [, role, rest] = /^\/service\/(web|search|agent|artifacts)(\/.*)/.exec(path) ?? [];
  return role && rest ? { role: role as ServiceRole, to: services[role as ServiceRole], path: rest } : undefined;
}
