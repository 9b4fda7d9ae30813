import { ConfigScript } from "./config/ConfigScript";
import { announcementFor } from "./config/news";
import { GalleryScript } from "./gallery/GalleryScript";
import { newFeaturesFor } from "./gallery/galleryConfig";
import { localSites } from "./sites/localSites";
import { type RunningSites, startSites } from "./sites/startSites";
import { type RunningService, startService } from "./startService";

interface ServiceAndSites extends RunningService {
  readonly sites: RunningSites["addresses"];
}

/** The service as `npm start` has it: it keeps what people do, has some news, and plays websites of others. */
export async function startBesideHost(port: number, appOrigin: string): Promise<ServiceAndSites> {
  const service = await startService({ port, stateFile: ".local/service.json", appOrigin });
  service.control.keptRequests = 0; // no test looks at them here, and a stranger's can be long
  service.control.of(ConfigScript).configurations = {
    new_function_popup: announcementFor(appOrigin),
    ...newFeaturesFor(appOrigin),
  };
  service.control.of(GalleryScript).isPainted = true;
  const sites = await startSites(localSites);
  return {
    ...service,
    sites: sites.addresses,
    async close() {
      await sites.close();
      await service.close();
    },
  };
}
