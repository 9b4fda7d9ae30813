import { isDebugBuild } from "../isDebugBuild";
import { logInfo } from "../log/logger";
import { services } from "../services";

/** Whether some parts of the app are to stay hidden. Components follow `remoteConfigManager.updatedKeys` beside it. */
export function isInactiveMode(): boolean {
  const flag = services.remoteConfigManager.readRemoteFlag("inactive");
  const isReleaseBuild = !isDebugBuild();
  logInfo("inactive", `now setting is ${flag}${isReleaseBuild}`);
  return flag && isReleaseBuild;
}
