import { logError, logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { text } from "../../l10n/texts";
import { drawnFrame } from "../../platform/frames";
import { inTime } from "../../platform/inTime";
import { overlays } from "../../ui/overlay/showOverlay";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { homeTabs } from "../home/HomeTab";
import { arrivals } from "./arrivals";
import { checkForceUpdate } from "./checkForceUpdate";
import { handleQuickAction } from "./handleQuickAction";
import { handleAppIntent, handleWidgetClick } from "./handleTaps";
import { onPlatformLink } from "./jumpLinks";
import { landingTargetOf } from "./landingTargetOf";
import { takeOpenedMessage } from "./push/takeOpenedMessage";
import { showNewFunctionSheetIfNeeded } from "./showNewFunctionSheet";
import { takeShares } from "./takeShares";

const tag = "HomeStateManager";
/** How long the next steps wait for what the service may have to say, in ms. */
const patience = { workspaces: 10_000, announcement: 1000, page: 3000 };

/** What happens once when a home page comes, one step after the other. */
const launchSteps: Readonly<Record<string, (home: HomePageViewModel) => unknown>> = {
  workspaces: chooseWorkspace,
  quickAction({ lifetime }) {
    arrivals.action.handle(asOwner(handleQuickAction), lifetime);
    return inTime(arrivals.action.done, patience.page);
  },
  async whatsNew({ source }) {
    const { newFunctionConfigManager } = services;
    const refreshed = newFunctionConfigManager.refreshNewFunctionConfig();
    // After a sign-in the kept one may be old. At other starts nobody waits for a newer one, which shows when it comes.
    const isFresh = newFunctionConfigManager.config.value && source !== "signin";
    if (!isFresh) await inTime(refreshed, patience.announcement);
    await showNewFunctionSheetIfNeeded();
  },
  notifications: () => services.pushNotificationService.askNotificationPermission(),
  async links(home) {
    arrivals.link.handle(asOwner(onPlatformLink), home.lifetime);
    await inTime(arrivals.link.done, patience.page);
    arrivals.notification.add("earlier");
    arrivals.notification.handle(asOwner(takeOpenedMessage), home.lifetime);
    await inTime(arrivals.notification.done, patience.page);
    arrivals.share.add("earlier"); // before a sign-in, say
    const handleShare = async (which: string) => {
      const found = await takeShares(home);
      if (!found && which === "new") showToast(text("uploadIncomplete"), { type: "error" });
    };
    arrivals.share.handle(asOwner(handleShare), home.lifetime);
    await inTime(arrivals.share.done, patience.page);
  },
};

/** Gives each home page its start, and lets what comes from outside act on it. */
export class HomeStateManager {
  constructor() {
    services.currentHome.follow((home) => home && void this.#onHomeReady(home));
  }

  async #onHomeReady(home: HomePageViewModel): Promise<void> {
    await drawnFrame();
    void checkForceUpdate().catch((error) => logError("version", "checkForceUpdate", error));
    await services.databaseAccess.owned();
    const isCalled = Object.values(arrivals).some((line) => !line.isEmpty);
    const isGone = () => services.currentHome.value !== home;
    for (const [name, show] of Object.entries(launchSteps)) {
      if (isGone()) return;
      logInfo(tag, `show popup: ${name}`);
      try {
        await show(home);
      } catch (error) {
        logError(tag, `${name} failed`, error);
      }
    }
    if (isGone()) return;
    if (!isCalled) {
      showLandingTab(home);
      void openKeyboard(home);
    }
    arrivals.widget.handle(handleWidgetClick, home.lifetime);
    arrivals.intent.handle(handleAppIntent, home.lifetime);
    const stopFollowing = services.newFunctionConfigManager.config.follow(showNewFunctionSheetIfNeeded);
    home.lifetime.addEventListener("abort", stopFollowing);
  }
}

/** While another tab works with the user's data, everything waits. */
function asOwner<Thing>(handle: (thing: Thing) => unknown): (thing: Thing) => Promise<unknown> {
  return async (thing) => {
    await services.databaseAccess.owned();
    return handle(thing);
  };
}

async function chooseWorkspace({ source }: HomePageViewModel): Promise<void> {
  if (source !== "signin") return;
  const { teamAccount } = services;
  const { workspaceState } = teamAccount;
  if (workspaceState.value.workspaces.length === 0) {
    let stop = () => {};
    const known = new Promise((resolve) => {
      stop = workspaceState.subscribe(resolve);
    });
    await inTime(known, patience.workspaces);
    stop();
  }
  if (workspaceState.value.workspaces.length > 1) await teamAccount.chooseWorkspace();
}

/** Who came for a certain tool finds its tab open, once. */
function showLandingTab(home: HomePageViewModel): void {
  const target = landingTargetOf(services.accountManager.userInfo.firstEntry);
  const tab = homeTabs.find((each) => each === target?.homeTab);
  if (!tab || readSetting("hasShowSEOTips")) return;
  logInfo(tag, `show seo tips ${tab} ${target?.feature}`);
  void writeSetting("hasShowSEOTips", true);
  home.setLandingTarget(target);
  home.switchHomeTab(tab);
}

/** The user can write at once, unless they are doing something else already. */
async function openKeyboard(home: HomePageViewModel): Promise<void> {
  if (!document.hasFocus()) await new Promise((resolve) => addEventListener("focus", resolve, { once: true }));
  const isOnTop =
    pages.drawing.entries.findLast(({ closed }) => !closed)?.entry.path === "/home" && !home.drawer.isOpen.value;
  const isFree = overlays.open.every(({ options }) => options.touchThrough) && !home.chat.input.isAttaching;
  if (isOnTop && isFree && home.currentTab === "chat" && !home.disposed) home.openHomeChatInput();
}
