import { HomeChatViewModel } from "../../chat/HomeChatViewModel";
import { homePageModes, readHomePageMode } from "../../data/homePageMode";
import { Notifier } from "../../foundation/Notifier";
import { loadArea, services } from "../../foundation/services";
import { ConversationListViewModel } from "../../history/ConversationListViewModel";
import { afterFrame } from "../../platform/frames";
import { DrawerController } from "../../ui/drawer/DrawerController";
import type { LandingTarget } from "../launch/landingTargetOf";
import type { HomePageSource } from "../routes";
import type { HomeInputCommand } from "./HomeInputCommand";
import type { HomeTab } from "./HomeTab";
import { FeatureNews } from "./news/FeatureNews";
import { followNews } from "./news/followNews";

/** What belongs to the home page and ends with it. Links, shares and quick actions work through it. */
export class HomePageViewModel extends Notifier {
  readonly source: HomePageSource | undefined;
  readonly chat = new HomeChatViewModel();
  readonly conversations = new ConversationListViewModel();
  readonly drawer = new DrawerController();
  /** New features that the tabs announce. */
  readonly news: { readonly [Tab in HomeTab]?: FeatureNews } = {
    image: new FeatureNews("image"),
    video: new FeatureNews("video"),
  };
  currentTab: HomeTab;
  /** What the user came for. Set when the home page has opened the tab for it, which happens once for an account. */
  landingTarget?: LandingTarget;

  constructor(source?: HomePageSource, firstTab: HomeTab = "chat") {
    super();
    this.source = source;
    this.currentTab = firstTab;
    this.chat.input.subscribe(() => this.#endHiddenDictation());
    services.connectionManager.startConnectionWatch();
    services.eventTracker.reportEvent("new_home_show");
    this.#reportTab();
    void this.conversations.requestRefresh();
    void services.userBotsManager.refreshFromRemote();
    void services.userBotsManager.loadImageBots();
    void services.userBotsManager.loadExploreBots();
    followNews(this);
    services.currentHome.set(this);
    afterFrame(async () => {
      await loadArea("browser");
      if (!this.disposed) await services.browserTabs.initTabsForAccount();
    });
  }

  get kept(): HomeTab {
    return this.currentTab;
  }

  override dispose(): void {
    super.dispose();
    if (services.currentHome.value === this) services.currentHome.set(undefined);
    this.drawer.close();
    this.chat.dispose();
    this.conversations.dispose();
  }

  switchHomeTab(tab: HomeTab): void {
    if (tab === this.currentTab) return;
    if (this.currentTab === "chat") this.chat.input.unfocusInput();
    this.currentTab = tab;
    this.#endHiddenDictation();
    this.#reportTab();
    this.notifyListenersSafely();
  }

  /** Shows the chat tab with the keyboard open. */
  openHomeChatInput(): void {
    this.switchHomeTab("chat");
    this.post({ kind: "fill" });
  }

  /** Has the input do something. Does nothing while another tab is open. */
  post(command: HomeInputCommand): void {
    if (this.currentTab !== "chat") return;
    if (command.kind === "pickAttachments") void this.chat.pickAttachments();
    else if (command.kind === "startLiveVoice") this.chat.startRealtimeVoice();
    else void this.chat.fillInput(command.text, command.files);
  }

  setLandingTarget(target: LandingTarget | undefined): void {
    this.landingTarget = target;
    this.notifyListenersSafely();
  }

  /** Ends a dictation behind another tab, also one whose microphone turns on only then. */
  #endHiddenDictation(): void {
    if (this.currentTab !== "chat") this.chat.input.dictation?.leave();
  }

  #reportTab(): void {
    const mode = { home_page_mode: String(homePageModes.indexOf(readHomePageMode())) };
    services.eventTracker.reportEvent("home_tab_show", {
      tab: this.currentTab,
      ...(this.currentTab === "chat" && mode),
    });
  }
}
