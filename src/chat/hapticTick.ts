import { services } from "../foundation/services";
import { hapticImpact } from "../platform/haptics";

/** A light tick that accompanies a reply, unless the user has switched that off. */
export function hapticTick(times: 1 | 2 = 1): void {
  if (services.configManager.readConfigValue("enableHapticFeedback", true)) hapticImpact("light", times);
}
