/*
 * Turns every way of choosing something on the search page, be it typing, a proposal, a visited
 * address or the clipboard, into one text with which the page closes. Typing only stores the text
 * and asks the suggestions for new proposals; they notify their own listeners as the answers come
 * in. A choice is reported first and then goes through `#answer`, which closes the page and, if
 * nobody else acts on the text, opens it.
 */
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { isUrlOrIpText } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { openTyped } from "../discover/openSearchPage";
import { pathBelow } from "../page/pathBelow";
import { readClipboard } from "./readClipboard";
import { SearchSuggestions } from "./SearchSuggestions";

/**
 * Read anew at each call, and as a word, since the parameters of an event are strings.
 */
const isPro = () => (readSetting("enableProSearch") ? "on" : "off");
const kindOf = (text: string) => (isUrlOrIpText(text) ? "link" : "text");

/** Where one types an address or a question. The page's result is what was chosen. */
export class SearchPageViewModel extends Notifier {
  readonly suggestions = new SearchSuggestions();
  typed: string;
  readonly #page: PageHandle;
  /**
   * True where the opener acts on the page's result itself, so that `#answer` must not open it as
   * well.
   */
  readonly #isAwaited: boolean;

  constructor(typed: string, page: PageHandle, isAwaited: boolean) {
    super();
    this.typed = typed;
    this.#page = page;
    this.#isAwaited = isAwaited;
    // Asked before the first keystroke, so that an empty field already gets its recent searches
    // and the clipboard hint.
    this.suggestions.suggest(typed);
  }

  get kept(): string {
    return this.typed;
  }

  type(text: string): void {
    this.typed = text;
    // Listeners hear of the new text before any source has answered, so for a moment the old
    // proposals stand under it.
    this.notifyListenersSafely();
    this.suggestions.suggest(text);
  }

  enter(): void {
    const text = this.typed.trim();
    // A field with nothing but spaces trims to "", and then the page stays open and nothing is
    // reported.
    if (!text) return;
    this.#report("search_input_enter_click", { content: text, content_type: kindOf(text), pro: isPro() });
    this.#answer(text);
  }

  openSearch(title: string): void {
    this.#report("search_input_search_completion_click");
    this.#answer(title);
  }

  openVisit(url: string): void {
    this.#report("search_input_browse_history_click", { url });
    this.#answer(url);
  }

  async openClipboard(): Promise<void> {
    const text = await readClipboard();
    // The page may have gone while the clipboard was being read, and a late answer must not close
    // it again or open an address.
    if (!text || this.disposed) return;
    // Only the kind of the copied text is reported, not the text itself as `enter` does.
    this.#report("search_input_clipboard_hint_click", { content_type: kindOf(text), pro: isPro() });
    this.#answer(text);
  }

  back(): void {
    this.#report("search_input_back_click");
    this.#page.close();
  }

  /** Counts from the next search on. */
  togglePro(): void {
    const on = !readSetting("enableProSearch");
    logInfo("setting", `set enableProSearch: ${on}`);
    this.#report("search_input_pro_switch_click", { content: isPro() });
    void writeSetting("enableProSearch", on);
  }

  override dispose(): void {
    // The suggestions were made here and have no other owner, so they end with this model.
    this.suggestions.dispose();
    super.dispose();
  }

  /** Where nobody waits for it, the browser's own pages take the answer, too. */
  #answer(text: string): void {
    // Looked up before `close`, while this page still lies over the one in question. Over
    // "/browser" the text counts as taken and `openTyped` is left out; with no path below, ""
    // matches neither entry and the text is opened here unless the opener waits for it.
    const isTaken = this.#isAwaited || ["/browser", "/discovery"].includes(pathBelow() ?? "");
    this.#page.close(text);
    if (!isTaken) void openTyped(text);
  }

  #report(name: string, parameters?: Readonly<Record<string, string>>): void {
    if (services.temporaryChat.isOn) return; // it would tell what was asked there
    services.eventTracker.reportEvent(name, parameters);
  }
}
