import { forgetSites } from "./frameRequests";
import { beginFramesAnew } from "./WebFrame";

/** Takes every login at other sites away, and all that they have stored. The service's pages stay signed in. */
export async function clearWebData(): Promise<void> {
  await forgetSites();
  beginFramesAnew();
}
