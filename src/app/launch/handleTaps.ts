/*
 * Turns widget taps and requests to the phone's assistant into steps in the app. Both handlers
 * split the address, report the event and then open the search page or go home to the chat input.
 * A widget tap can also open the page that identifies pictures.
 */
import { logError, logInfo } from "../../foundation/log/logger";
import { loadArea, services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { partsOfAddress } from "./partsOfAddress";
import { returnHome } from "./returnHome";

/** A tap on a widget of the phone's home screen, as "tessor://chat?input_method=mic&widget=small". */
export async function handleWidgetClick(tap: string): Promise<void> {
  const { host, firstSegment, query } = partsOfAddress(tap);
  logInfo("home_widget", `Receive click event: ${host}`);
  if (host === "tool" && firstSegment === "image_ai") return identifyPicture(query.get("widget") ?? "");
  if (host === "tool" && firstSegment === "search") {
    services.eventTracker.reportEvent("widget_button_click", {
      button_name: "search",
      widget: query.get("widget") ?? "",
    });
    return search();
  }
  // A `tool` address with another first segment ends here too, so only `chat` goes on.
  if (host !== "chat") return logError("home_widget", `unhandled ${host === "tool" ? "tool" : "event"}: uri=${tap}`);
  const name = query.get("input_method") === "mic" ? "chat_mic" : "chat";
  services.eventTracker.reportEvent("widget_button_click", { button_name: name, widget: query.get("widget") ?? "" });
  // The home page is looked up after the wait, so the input opens on the one that is current by
  // then.
  await returnHome();
  services.currentHome.value?.openHomeChatInput();
}

function identifyPicture(widget: string): void {
  services.eventTracker.reportEvent("widget_button_click", { button_name: "image_ai", widget });
  // A repeated tap is reported again, but adds no second page when this one is already on top.
  if (pages.top?.path === "/home/identify") logInfo("HomePageViewModel", "identify picture page is already in stack");
  else void pages.push("/home/identify");
}

/** What the phone's assistant was asked for, as "tessor://app/chat?im=text". */
export async function handleAppIntent(intent: string): Promise<void> {
  const { firstSegment, query } = partsOfAddress(intent);
  logInfo("IosAppIntentManager", `Receive app intent: ${firstSegment}`);
  if (firstSegment === "search") {
    services.eventTracker.reportEvent("app_shortcut_click", { type: "search" });
    return search();
  }
  if (firstSegment !== "chat") return;
  // A missing `im` counts as "voice_chat". The difference is only in the report: both open the
  // same input.
  services.eventTracker.reportEvent("app_shortcut_click", { type: query.get("im") === "text" ? "chat" : "voice_chat" });
  await returnHome();
  services.currentHome.value?.openHomeChatInput();
}

async function search(): Promise<void> {
  // The page's code and the "browser" area load side by side, and both must be there before the
  // page opens.
  const [{ openSearchPage }] = await Promise.all([
    import("../../browser/discover/openSearchPage"),
    loadArea("browser"),
  ]);
  void openSearchPage();
}
