import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { partsOfAddress } from "./partsOfAddress";

/** A tap on a widget of the phone's home screen, as "tessor://chat?input_method=mic&widget=small". */
export function handleWidgetClick(tap: string): void {
  const { host, query } = partsOfAddress(tap);
  logInfo("home_widget", `Receive click event: ${host}`);
  if (host !== "chat") return;
  const name = query.get("input_method") === "mic" ? "chat_mic" : "chat";
  services.eventTracker.reportEvent("widget_button_click", { button_name: name, widget: query.get("widget") ?? "" });
  openHomeInput();
}

/** What the phone's assistant was asked for, as "tessor://app/chat?im=text". */
export function handleAppIntent(intent: string): void {
  const { firstSegment, query } = partsOfAddress(intent);
  logInfo("IosAppIntentManager", `Receive app intent: ${firstSegment}`);
  if (firstSegment !== "chat") return;
  services.eventTracker.reportEvent("app_shortcut_click", { type: query.get("im") === "text" ? "chat" : "voice_chat" });
  openHomeInput();
}

function openHomeInput(): void {
  pages.popTo("/home");
  services.currentHome.value?.drawer.close();
  services.currentHome.value?.openHomeChatInput();
}
