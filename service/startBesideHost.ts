import { ConfigScript } from "./config/ConfigScript";
import { announcementFor } from "./config/news";
import { type RunningService, startService } from "./startService";

/** The service as `npm start` has it: it keeps what people do, and has some news. */
export async function startBesideHost(port: number, appOrigin: string): Promise<RunningService> {
  const service = await startService({ port, stateFile: ".local/service.json", appOrigin });
  service.control.of(ConfigScript).configurations = { new_function_popup: announcementFor(appOrigin) };
  return service;
}
