import { services } from "../foundation/services";

/** A light tick that can be felt, on phones that have it. */
export function hapticTick(times = 1): void {
  if (!services.configManager.readConfigValue("enableHapticFeedback", true)) return;
  globalThis.navigator?.vibrate?.(Array.from({ length: times * 2 - 1 }, (_, index) => (index % 2 ? 60 : 10)));
}
