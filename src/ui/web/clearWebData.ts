import { forgetSites } from "./frameRequests";
import { livingFrames } from "./livingFrames";

/** Takes every login at other sites away, and all that they have stored. The service's pages stay signed in. */
export async function clearWebData(): Promise<void> {
  await forgetSites();
  for (const frame of livingFrames) frame.rest();
}
