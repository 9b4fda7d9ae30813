import { services } from "../foundation/services";
import { readSetting } from "../foundation/storage/readSetting";
import { showToast } from "../ui/overlay/showToast";

/** For developers who check the usage events: a switch of their page shows each one. */
export function showEventsInToasts(): void {
  services.eventTracker.onReport((name, parameters) => {
    if (!readSetting("envToastEventName")) return;
    const lines = Object.entries(parameters).map(([key, value]) => `    ${key}: ${value}`);
    showToast([`event: ${name}`, "params:", ...lines].join("\n"));
  });
}
