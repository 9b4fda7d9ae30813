import { services } from "../foundation/services";
import { readSetting } from "../foundation/storage/readSetting";
import { showToast } from "../ui/overlay/showToast";

/** For developers: while a switch on their page is on, a toast shows each usage event. */
export function showEventsInToasts(): void {
  services.eventTracker.onReport((name, parameters) => {
    if (!readSetting("envToastEventName")) return;
    const lines = Object.entries(parameters).map(([key, value]) => `    ${key}: ${value}`);
    showToast([`event: ${name}`, "params:", ...lines].join("\n"));
  });
}
