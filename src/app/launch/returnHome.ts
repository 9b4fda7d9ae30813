import { services } from "../../foundation/services";
import { drawnFrame } from "../../platform/frames";
import { pages } from "../../ui/pages/pages";

/** Closes what lies above the home page. Resolves when its input can take the focus. */
export function returnHome(): Promise<void> {
  pages.popTo("/home");
  services.currentHome.value?.drawer.close();
  return drawnFrame();
}
