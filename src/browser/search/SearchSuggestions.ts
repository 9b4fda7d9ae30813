import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { foldCase } from "../../foundation/values/foldCase";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { completeQuery } from "./completeQuery";
import { readClipboard } from "./readClipboard";

const most = { visits: 1, searches: 3, recentSearches: 20, completions: 20 };

/**
 * What the search page proposes for the text in its field. Each source answers by itself, so what the device knows is
 * there at once, and only the answers for the newest text count.
 */
export class SearchSuggestions extends Notifier {
  /** Something can be pasted. Browsers tell only those who may read the clipboard already. */
  hasClipboard = false;
  visits: readonly VisitHistoryEntity[] = [];
  searches: readonly VisitHistoryEntity[] = [];
  completions: readonly string[] = [];
  readonly #history = services.visitHistory;
  #text = "";
  #queries = 0;

  suggest(text: string): void {
    this.#text = text;
    this.#queries += 1;
    const { url, search } = BrowserVisitHistoryType;
    const limit = text ? most.searches : most.recentSearches;
    this.#take(this.#history.find(text, search, limit), (searches) => {
      this.searches = searches;
    });
    this.#take(text ? this.#history.find(text, url, most.visits) : [], (visits) => {
      this.visits = visits;
    });
    this.#take(text ? false : readClipboard().then(Boolean), (hasClipboard) => {
      this.hasClipboard = hasClipboard;
      if (hasClipboard) {
        services.eventTracker.reportEvent("search_input_clipboard_hint_show", { content_type: "text" });
      }
    });
    this.#take(text ? this.#complete(text) : [], (completions) => {
      this.completions = completions;
    });
  }

  async remove({ url }: VisitHistoryEntity): Promise<void> {
    await this.#history.remove(url);
    this.suggest(this.#text);
  }

  async clearSearches(): Promise<void> {
    services.eventTracker.reportEvent("search_input_search_history_clear_click");
    await this.#history.clear(BrowserVisitHistoryType.search);
    this.suggest(this.#text);
  }

  async #take<Answer>(asked: Answer | Promise<Answer>, show: (answer: Answer) => void): Promise<void> {
    const query = this.#queries;
    const answer = await asked;
    if (query !== this.#queries) return;
    show(answer);
    this.notifyListenersSafely();
  }

  async #complete(query: string): Promise<readonly string[]> {
    const reply = await completeQuery({ query });
    if (!commonHandleRespError(reply, false)) return reply.data.queryTerms?.slice(0, most.completions) ?? [];
    // Those of the text before are still right where they contain this one.
    return this.completions.filter((term) => foldCase(term).includes(foldCase(query)));
  }
}
