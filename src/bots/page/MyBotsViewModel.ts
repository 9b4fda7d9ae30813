import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";

/** Which of the user's lists is shown. Opening the page brings them up to date. */
export class MyBotsViewModel extends Notifier {
  selectedTab = 0;

  constructor() {
    super();
    const { eventTracker, userBotsManager } = services;
    eventTracker.reportEvent("my_bots_show");
    void userBotsManager.refreshFromRemote();
    void userBotsManager.ownBots.refresh();
  }

  selectTab(index: number): void {
    this.selectedTab = index;
    this.notifyListenersSafely();
  }
}
