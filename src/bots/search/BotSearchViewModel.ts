/*
 * Holds the state of a bot search and runs it in two stages. `search` shows matches from the
 * device at once and starts a timer; when that runs out, `searchService` asks the service and puts
 * its bots after those matches. Each keystroke starts the timer anew, and a late reply for an
 * earlier keyword is dropped.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { searchChatBots } from "../botRequests";
import type { BotSection } from "../lists/BotSection";
import { openBotFromList } from "../lists/openBotFromList";
import type { LoadState } from "../SharedLoad";
import { isFavorite } from "../UserBots";

/** How long the user has to pause before the service is asked, in ms. */
const pause = 300;

/** Searches for bots by name while the user types. */
export class BotSearchViewModel extends Notifier {
  readonly #bots = services.userBotsManager;
  /** Also searches the user's own lists, on the device. */
  readonly #own: boolean;
  #timer?: ReturnType<typeof setTimeout>;
  #onDevice: readonly BotSection[] = [];
  keyword = "";
  /** Whether the service has answered for this keyword. */
  state: LoadState = "loaded";
  found: readonly BotSection[] = [];

  constructor(own: boolean, typed = "") {
    super();
    this.#own = own;
    // Must follow the line that sets `#own`, which `search` reads.
    this.search(typed);
  }

  get kept(): string {
    return this.keyword;
  }

  /** Begins a search. The results for an earlier keyword go at once. */
  search(keyword: string): void {
    // An empty `typed` ends here, so a page opened without a keyword sends nothing.
    if (keyword === this.keyword) return;
    this.keyword = keyword;
    this.#onDevice = this.#own && keyword ? this.#searchDevice() : [];
    this.found = this.#onDevice;
    this.state = keyword ? "loading" : "loaded";
    this.notifyListenersSafely();
    clearTimeout(this.#timer);
    // With "a" typed and "ab" 100 ms later, the timer of "a" is cleared and one request goes out,
    // 300 ms after "ab".
    if (keyword) this.#timer = setTimeout(() => this.searchService(), pause);
  }

  /**
   * Also serves as the retry, which is why it sets "loading" itself.
   */
  async searchService(): Promise<void> {
    const { keyword } = this;
    services.eventTracker.reportEvent(this.#own ? "my_bots_search" : "bots_explore_search");
    this.state = "loading";
    this.notifyListenersSafely();
    const reply = await searchChatBots({ keyword });
    // The keyword may have changed, or the page may have closed, during the wait.
    if (this.disposed || keyword !== this.keyword) return;
    const hasFailed = commonHandleRespError(reply, this.#onDevice.length > 0);
    const bots = reply.data?.items ?? [];
    const title = this.#own ? text("allBots") : undefined;
    // Built from `#onDevice` and not from `found`, so a retry cannot add the service's bots twice.
    // An empty reply leaves the matches from the device in place.
    if (bots.length) this.found = [...this.#onDevice, { title, bots, isDetailed: true }];
    this.state = hasFailed ? "failed" : "loaded";
    this.notifyListenersSafely();
  }

  openBot(bot: ChatBot): Promise<void> {
    return openBotFromList(this.#own ? "my_bots_search_result_click" : "bots_explore_search_result_click", bot);
  }

  /**
   * Stops a search that has not begun; a reply under way is dropped by the check of `disposed`.
   */
  override dispose(): void {
    clearTimeout(this.#timer);
    super.dispose();
  }

  /**
   * Splits the matches by star, so each bot stands in one section only.
   */
  #searchDevice(): BotSection[] {
    const bots = this.#bots.searchLocalBots(this.keyword);
    const sections: BotSection[] = [
      { title: text("favoritesTab"), bots: bots.filter(isFavorite), swipe: "favorite" },
      { title: text("recent"), bots: bots.filter((bot) => !isFavorite(bot)), swipe: "favorite" },
    ];
    return sections.filter(({ bots }) => bots.length > 0);
  }
}
