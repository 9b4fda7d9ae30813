import { freePort } from "../host/freePort";
import { readSettings } from "../host/settings";
import { startHost } from "../host/startHost";
import { localSites } from "../service/sites/localSites";
import { startSites } from "../service/sites/startSites";
import { type RunningService, startService } from "../service/startService";

export interface RunningApp {
  /** `page.goto("/")` opens it in a journey. */
  readonly url: string;
  /** The local service behind the host, to set its next answers and faults and to read what it was asked. */
  readonly service: RunningService;
  close(): Promise<void>;
}

interface AppOptions {
  /** Websites beside the local service's own, by their host names: `{ "shop.test": "http://127.0.0.1:4321" }`. */
  readonly sites?: Readonly<Record<string, string>>;
}

/** The built app with a local service and some websites of its own, all in this process. */
export async function startApp({ sites = {} }: AppOptions = {}): Promise<RunningApp> {
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const played = await startSites(localSites);
  const settings = readSettings({ PORT: String(port), API_URL: service.url, TRANSLATOR_URL: service.url });
  const host = await startHost({ ...settings, localService: true, localSites: { ...played.addresses, ...sites } });
  return {
    url: host.url,
    service,
    async close() {
      await host.close();
      await played.close();
      await service.close();
    },
  };
}
