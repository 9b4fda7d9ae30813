/*
 * Offers actions for text that is selected on a page. Reports of the selection show or hide the
 * bar, and a tap in the bar either opens a window for a search or loads the sheet that translates
 * or explains. The last words that weren't blank are kept, so a tap still has its text while the
 * bar waits to hide.
 */
import { Notifier } from "../../foundation/Notifier";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import type { BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { loadForTap } from "../page/loadForTap";
import { translationOf } from "../translation/translationOf";
import { QuickActionBar } from "./QuickActionBar";

/**
 * The order is that of the buttons in the bar, and the type below follows from the list.
 */
export const quickActions = ["translate", "explain", "search"] as const;
export type QuickAction = (typeof quickActions)[number];

/** A new selection within this time keeps the bar, in ms. */
const patience = 200;

/** What can be done with text that is selected on a page. */
export class QuickActions extends Notifier implements BrowserPageComponent {
  readonly views = { overPage: QuickActionBar };
  isVisible = false;
  readonly #browser: BrowserViewModel;
  #selected = "";
  #hiding: ReturnType<typeof setTimeout> | undefined;

  constructor(browser: BrowserViewModel) {
    super();
    this.#browser = browser;
  }

  selectionChanged(selected: string): void {
    // A selection that is emptied and made anew 150 ms later stops the timer of 200 ms here, so
    // the bar stays without flickering.
    clearTimeout(this.#hiding);
    if (!selected.trim()) {
      this.#hiding = setTimeout(() => this.#show(false), patience);
      return;
    }
    this.#selected = selected.trim();
    // With the bar already up, new words replace the old ones, but nothing is reported again.
    if (this.isVisible) return;
    this.#browser.reporter.report("browser_quick_actions_show");
    translationOf(this.#browser).showBar(false); // it stands in the same place
    this.#show(true);
  }

  async start(action: QuickAction): Promise<void> {
    const browser = this.#browser;
    browser.reporter.report("browser_quick_actions_action_click", { action_type: action });
    // Taken before anything is waited for, since the selection may change while the code loads.
    const selected = this.#selected;
    if (!selected) return;
    let show = () => browser.openWindow(submitAddressInput(selected)); // the page says what was selected
    if (action !== "search") {
      const loaded = await loadForTap(import("./showQuickAction"));
      if (!loaded) return; // the text stays selected for the next try
      show = () => loaded.showQuickAction(action, selected);
    }
    // Hidden only after the code has come, so that a failed load leaves both the bar and the
    // selection.
    this.#show(false);
    await browser.frame?.clearSelection();
    // The browser may have been closed while the code loaded or the selection was cleared.
    if (!browser.disposed) show();
  }

  override dispose(): void {
    // Otherwise a pending timer would still change the bar after the component is gone.
    clearTimeout(this.#hiding);
    super.dispose();
  }

  #show(isVisible: boolean): void {
    if (isVisible === this.isVisible) return;
    this.isVisible = isVisible;
    this.notifyListenersSafely();
  }
}
