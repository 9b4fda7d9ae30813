import { freePort } from "../host/freePort";
import { readSettings } from "../host/settings";
import { startHost } from "../host/startHost";
import { type RunningService, startService } from "../service/startService";

export interface RunningApp {
  /** `page.goto("/")` opens it in a journey. */
  readonly url: string;
  /** The local service behind the host, to set its next answers and faults and to read what it was asked. */
  readonly service: RunningService;
  close(): Promise<void>;
}

/** The built app with a local service of its own, both in this process. */
export async function startApp(): Promise<RunningApp> {
  const port = await freePort();
  const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
  const host = await startHost({ ...readSettings({ PORT: String(port), API_URL: service.url }), localService: true });
  return {
    url: host.url,
    service,
    async close() {
      await host.close();
      await service.close();
    },
  };
}
