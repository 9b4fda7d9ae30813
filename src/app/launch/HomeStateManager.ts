import { type Account, currentAccount } from "../../foundation/account";
import { logError, logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { until } from "../../foundation/until";
import { text } from "../../l10n/texts";
import { drawnFrame } from "../../platform/frames";
import { inTime } from "../../platform/inTime";
import { onAbort } from "../../platform/onAbort";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { homeTabs } from "../home/HomeTab";
import { arrivals } from "./arrivals";
import { checkForceUpdate } from "./checkForceUpdate";
import { handleQuickAction } from "./handleQuickAction";
import { handleAppIntent, handleWidgetClick } from "./handleTaps";
import { isFree, untilFree } from "./isFree";
import { onPlatformLink } from "./jumpLinks";
import { landingTargetOf } from "./landingTargetOf";
import { takeOpenedMessage } from "./push/takeOpenedMessage";
import { showNewFunctionSheetIfNeeded } from "./showNewFunctionSheet";
import { takeShares } from "./takeShares";

const tag = "HomeStateManager";
/** How long the next steps wait for the workspaces, for the announcement and for each page that opens, in ms. */
const patience = { workspaces: 10_000, announcement: 3000, page: 3000 };

/** Runs the steps with which each home page starts. One of them acts on what has come from outside (`arrivals`). */
export class HomeStateManager {
  /** Settles when the last sheet or question of the start is closed. */
  #asking: Promise<unknown> = Promise.resolve();

  constructor() {
    services.currentHome.follow((home) => home && void this.#onHomeReady(home));
  }

  async #onHomeReady(home: HomePageViewModel): Promise<void> {
    const account = currentAccount.value;
    await drawnFrame();
    void writeSetting("lastAppLaunchTime", Date.now());
    let wasLeft = false;
    const noteLeaving = () => {
      wasLeft = true;
    };
    onAbort(home.lifetime, pages.observe(noteLeaving));
    void checkForceUpdate().catch((error) => logError("version", "checkForceUpdate", error));
    await services.databaseAccess.owned();
    const hasArrivals = Object.values(arrivals).some((line) => !line.isEmpty);
    const steps = {
      workspaces: () => this.#offerWorkspaces(home),
      arrivals: () => takeArrivals(home, account),
      landing: () => hasArrivals || showLandingTab(home),
      announcement: () => this.#announce(home),
      notifications: () => this.#ask(home, () => services.pushNotificationService.askNotificationPermission()),
      keyboard: () => hasArrivals || wasLeft || openKeyboard(home),
    };
    for (const [name, take] of Object.entries(steps)) {
      if (home !== services.currentHome.value) return; // another workspace, say, has a home page of its own
      logInfo(tag, `show popup: ${name}`);
      try {
        await take();
      } catch (error) {
        logError(tag, `${name} failed`, error);
      }
    }
  }

  /** Shows sheets and questions one after the other, each only when it interrupts nothing that the user does. */
  #ask(home: HomePageViewModel, question: () => unknown): Promise<unknown> {
    const ask = async () => {
      await untilFree(home);
      if (!home.disposed) await question();
    };
    this.#asking = this.#asking.then(ask, ask);
    return this.#asking;
  }

  /** After a sign-in the user first chooses a workspace. If they are busy by then, the next steps don't wait. */
  async #offerWorkspaces(home: HomePageViewModel): Promise<void> {
    if (home.source !== "signin") return;
    const { teamAccount } = services;
    const { workspaceState } = teamAccount;
    const before = workspaceState.value;
    const isTold = () => workspaceState.value !== before;
    if (before.workspaces.length === 0) await until(workspaceState, isTold, AbortSignal.timeout(patience.workspaces));
    if (workspaceState.value.workspaces.length < 2) return;
    const isAtOnce = isFree(home);
    const choice = this.#ask(home, () => teamAccount.chooseWorkspace());
    if (isAtOnce) await choice;
  }

  async #announce(home: HomePageViewModel): Promise<void> {
    const { newFunctionConfigManager } = services;
    const refreshed = newFunctionConfigManager.refreshNewFunctionConfig();
    // After a sign-in the stored announcement may be old, so this waits for the new one. Otherwise that shows later.
    const isFresh = newFunctionConfigManager.config.value && home.source !== "signin";
    if (!isFresh) await inTime(refreshed, patience.announcement);
    const show = () => this.#ask(home, showNewFunctionSheetIfNeeded);
    onAbort(home.lifetime, newFunctionConfigManager.config.subscribe(show));
    await show();
  }
}

/** Acts on what has come from outside, one kind after the other. Later arrivals are dealt with as soon as they come. */
async function takeArrivals(home: HomePageViewModel, account: Account): Promise<void> {
  arrivals.action.handle(asOwner(handleQuickAction), home.lifetime);
  await inTime(arrivals.action.done, patience.page);
  arrivals.link.handle(asOwner(onPlatformLink), home.lifetime);
  await inTime(arrivals.link.done, patience.page);
  arrivals.notification.add("earlier");
  arrivals.notification.handle(asOwner(takeOpenedMessage), home.lifetime);
  await inTime(arrivals.notification.done, patience.page);
  arrivals.share.add("earlier"); // such as one from before the sign-in
  const handleShare = async (which: string) => {
    const found = await takeShares(home, account);
    if (!found && which === "new") showToast(text("uploadIncomplete"), { type: "error" });
  };
  arrivals.share.handle(asOwner(handleShare), home.lifetime);
  await inTime(arrivals.share.done, patience.page);
  arrivals.widget.handle(handleWidgetClick, home.lifetime);
  arrivals.intent.handle(handleAppIntent, home.lifetime);
}

/** Returns a handler that first waits until this tab owns the databases. */
function asOwner<Thing>(handle: (thing: Thing) => unknown): (thing: Thing) => Promise<unknown> {
  return async (thing) => {
    await services.databaseAccess.owned();
    return handle(thing);
  };
}

/** Opens the tab with the tool that the user came for, once for an account. */
function showLandingTab(home: HomePageViewModel): void {
  const target = landingTargetOf(services.accountManager.userInfo.firstEntry);
  const tab = homeTabs.find((each) => each === target?.homeTab);
  if (!tab || readSetting("hasShowSEOTips") || !isFree(home)) return;
  logInfo(tag, `show seo tips ${tab} ${target?.feature}`);
  void writeSetting("hasShowSEOTips", true);
  home.setLandingTarget(target);
  home.switchHomeTab(tab);
}

/** Opens the keyboard, unless the user is doing something else already. */
async function openKeyboard(home: HomePageViewModel): Promise<void> {
  logInfo(tag, `current location on keyboard try show: ${pages.top?.path}`);
  if (!document.hasFocus()) await new Promise((resolve) => addEventListener("focus", resolve, { once: true }));
  if (isFree(home) && home.currentTab === "chat") home.openHomeChatInput();
}
