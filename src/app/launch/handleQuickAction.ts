/*
 * Runs one entry of the icon's menu by its name. The name is looked up in a fixed table, then
 * reported, and only after the page has been made ready is the entry opened.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { openFeedback } from "../../ui/web/openFeedback";
import { untilOpened } from "./untilOpened";

const tag = "QuickActionManager";

interface QuickAction {
  readonly type: string;
  /** Whether to close first what lies above the home page. */
  readonly beginsAtHome?: boolean;
  /**
   * A function, so that nothing opens while the table is built.
   */
  readonly open: () => Promise<unknown>;
}

/** The entries of the menu at the app's icon, as the manifest names them. */
const actions: Readonly<Record<string, QuickAction>> = {
  action_chat: {
    type: "message",
    beginsAtHome: true,
    open: () => services.openChat({ botUid: AppBotUid.persona, showKeyboard: true }),
  },
  action_feedback: { type: "feedback", open: openFeedback },
};

export async function handleQuickAction(name: string): Promise<void> {
  logInfo(tag, `handle quick action: ${name}`);
  // `Object.hasOwn` keeps a name such as "toString" from finding a member that every object
  // inherits.
  const action = Object.hasOwn(actions, name) ? actions[name] : undefined;
  if (!action) {
    logWarning(tag, `unknown action: ${name}`);
    return;
  }
  services.eventTracker.reportEvent("app_quick_action_click", { action_type: name });
  services.eventTracker.reportEvent("desktop_join", { type: action.type });
  services.currentHome.value?.chat.input.unfocusInput();
  // Chat starts from the home page, while feedback opens above whatever is shown.
  if (action.beginsAtHome) pages.popTo("/home");
  await untilOpened(action.open);
}
