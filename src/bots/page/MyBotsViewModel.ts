import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";

/** Which of the user's lists is shown. Opening the page brings them up to date. */
export class MyBotsViewModel extends Notifier {
  readonly #bots = services.userBotsManager;
  selectedTab = 0;

  constructor() {
    super();
    services.eventTracker.reportEvent("my_bots_show");
    void this.#bots.refreshFromRemote();
    void this.#bots.ownBots.open();
  }

  selectTab(index: number): void {
    this.selectedTab = index;
    this.notifyListenersSafely();
  }
}
