import { isDebugBuild } from "../isDebugBuild";
import { type ServiceRole, startRecord } from "../startRecord";
import { readSetting } from "../storage/readSetting";

/** Only debug builds can leave the production hosts; their developer page switches back to them. */
export function usesProductionHosts(): boolean {
  return !isDebugBuild() || readSetting("envSwitcher");
}

function publicAddress(role: ServiceRole): URL {
  const name = startRecord().publicHosts[usesProductionHosts() ? "production" : "development"][role];
  return new URL(name.startsWith("http://") ? name : `https://${name}`);
}

// The service's addresses as links and logs show them. Requests go to the app's own host, which forwards them.
export const apiHost = () => publicAddress("api").host;
export const webHost = () => publicAddress("web").host;
export const searchHost = () => publicAddress("search").host;
export const apiBaseUrl = () => `${publicAddress("api").origin}/api`;
export const webBaseUrl = () => publicAddress("web").origin;
export const artifactsBaseUrl = () => publicAddress("artifacts").origin;
export const searchHostUrl = () => publicAddress("search").origin;
