import { isDebugBuild } from "./packageInfo";
import { services } from "./services";
import { type PublicHosts, startRecord } from "./startRecord";

/** Only debug builds can leave the production hosts; their developer page switches back to them. */
export function usesProductionHosts(): boolean {
  return !isDebugBuild() || services.keyValueStore.readBool("EnvSwitcherKey", false) === true;
}

function publicHosts(): PublicHosts {
  return startRecord().publicHosts[usesProductionHosts() ? "production" : "development"];
}

// The service's names as links and logs show them. Requests go to the app's own host, which forwards them.
export const apiHost = () => publicHosts().api;
export const webHost = () => publicHosts().web;
export const searchHost = () => publicHosts().search;
export const apiBaseUrl = () => `https://${apiHost()}/api`;
export const webBaseUrl = () => `https://${webHost()}`;
export const searchHostUrl = () => `https://${searchHost()}`;
