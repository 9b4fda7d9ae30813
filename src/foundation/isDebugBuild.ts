import { startRecord } from "./startRecord";

/** Debug builds have developer pages, the development hosts and a chatty console. */
export function isDebugBuild(): boolean {
  return startRecord().debugBuild;
}
