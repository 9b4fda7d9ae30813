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
/** How long the next steps wait for what the service may have to say, in ms. */
const patience = { workspaces: 10_000, announcement: 3000, page: 3000 };

/** Gives each home page its start, and lets what comes from outside act on it. */
export class HomeStateManager {
  /** Ends when the launch has nothing to say or to ask any more. */
  #asking: Promise<unknown> = Promise.resolve();

  constructor() {
    services.currentHome.follow((home) => home && void this.#onHomeReady(home));
  }

  async #onHomeReady(home: HomePageViewModel): Promise<void> {
    const account = currentAccount.value;
    await drawnFrame();
    let wasLeft = false;
    const noteLeaving = () => {
      wasLeft = true;
    };
    onAbort(home.lifetime, pages.observe(noteLeaving));
    void checkForceUpdate().catch((error) => logError("version", "checkForceUpdate", error));
    await services.databaseAccess.owned();
    const isCalled = Object.values(arrivals).some((line) => !line.isEmpty);
    const steps = {
      workspaces: () => this.#offerWorkspaces(home),
      calls: () => takeCalls(home, account),
      landing: () => isCalled || showLandingTab(home),
      announcement: () => this.#announce(home),
      notifications: () => this.#ask(home, () => services.pushNotificationService.askNotificationPermission()),
      keyboard: () => isCalled || wasLeft || openKeyboard(home),
    };
    for (const [name, take] of Object.entries(steps)) {
      if (home !== services.currentHome.value) return; // a chosen workspace has a home page of its own
      logInfo(tag, `show popup: ${name}`);
      try {
        await take();
      } catch (error) {
        logError(tag, `${name} failed`, error);
      }
    }
  }

  /** Sheets and questions come one after the other, and over nothing that the user does. */
  #ask(home: HomePageViewModel, question: () => unknown): Promise<unknown> {
    const ask = async () => {
      await untilFree(home);
      if (!home.disposed) await question();
    };
    this.#asking = this.#asking.then(ask, ask);
    return this.#asking;
  }

  /** After a sign-in the user chooses before anything else comes, unless they have begun something already. */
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
    // After a sign-in the kept one may be old. At other starts nobody waits for a newer one, which shows when it comes.
    const isFresh = newFunctionConfigManager.config.value && home.source !== "signin";
    if (!isFresh) await inTime(refreshed, patience.announcement);
    const show = () => this.#ask(home, showNewFunctionSheetIfNeeded);
    onAbort(home.lifetime, newFunctionConfigManager.config.subscribe(show));
    await show();
  }
}

/** Does what has led into the app, one kind after the other. From then on each acts as soon as it comes. */
async function takeCalls(home: HomePageViewModel, account: Account): Promise<void> {
  arrivals.action.handle(asOwner(handleQuickAction), home.lifetime);
  await inTime(arrivals.action.done, patience.page);
  arrivals.link.handle(asOwner(onPlatformLink), home.lifetime);
  await inTime(arrivals.link.done, patience.page);
  arrivals.notification.add("earlier");
  arrivals.notification.handle(asOwner(takeOpenedMessage), home.lifetime);
  await inTime(arrivals.notification.done, patience.page);
  arrivals.share.add("earlier"); // before a sign-in, say
  const handleShare = async (which: string) => {
    const found = await takeShares(home, account);
    if (!found && which === "new") showToast(text("uploadIncomplete"), { type: "error" });
  };
  arrivals.share.handle(asOwner(handleShare), home.lifetime);
  await inTime(arrivals.share.done, patience.page);
  arrivals.widget.handle(handleWidgetClick, home.lifetime);
  arrivals.intent.handle(handleAppIntent, home.lifetime);
}

/** While another tab works with the user's data, everything waits. */
function asOwner<Thing>(handle: (thing: Thing) => unknown): (thing: Thing) => Promise<unknown> {
  return async (thing) => {
    await services.databaseAccess.owned();
    return handle(thing);
  };
}

/** A user who came for a certain tool finds its tab open, once. */
function showLandingTab(home: HomePageViewModel): void {
  const target = landingTargetOf(services.accountManager.userInfo.firstEntry);
  const tab = homeTabs.find((each) => each === target?.homeTab);
  if (!tab || readSetting("hasShowSEOTips") || !isFree(home)) return;
  logInfo(tag, `show seo tips ${tab} ${target?.feature}`);
  void writeSetting("hasShowSEOTips", true);
  home.setLandingTarget(target);
  home.switchHomeTab(tab);
}

/** The user can write at once, unless they are doing something else already. */
async function openKeyboard(home: HomePageViewModel): Promise<void> {
  logInfo(tag, `current location on keyboard try show: ${pages.top?.path}`);
  if (!document.hasFocus()) await new Promise((resolve) => addEventListener("focus", resolve, { once: true }));
  if (isFree(home) && home.currentTab === "chat") home.openHomeChatInput();
}
