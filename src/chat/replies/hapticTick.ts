import { readSetting } from "../../foundation/storage/readSetting";
import { hapticImpact } from "../../platform/haptics";

/** A light tick that accompanies a reply, unless the user has switched that off. */
export function hapticTick(times: 1 | 2 = 1): void {
  if (readSetting("enableHapticFeedback")) hapticImpact("light", times);
}
