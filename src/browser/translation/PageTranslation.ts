import { TabPageTranslationStatus } from "../../foundation/enumerations";
import { logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import { nothingAnswered } from "../../ui/web/PageCalls";
import { isAppSearchPage } from "../../ui/web/searchAddresses";
import type { WebFrame } from "../../ui/web/WebFrame";
import type { BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { untilRead } from "../page/untilRead";
import { TranslationBar } from "./TranslationBar";
import { TranslationButton } from "./TranslationButton";
import { NoTranslatorError, translateTexts } from "./translateTexts";
import { sourceLanguage, targetLanguage, translatorCodeOf } from "./translationLanguages";

const { none, available, enabled } = TabPageTranslationStatus;
/** What a page writes in such a time is asked for at once, in ms. */
const pause = 300;

interface Run {
  readonly frame: WebFrame | undefined;
  /** Its first words are on the screen. */
  hasBegun: boolean;
}

type Translations = readonly (readonly [number: number, text: string])[];

/** Shows the tab's page in another language, and goes on while the page grows. */
export class PageTranslation extends Notifier implements BrowserPageComponent {
  readonly views = { inAddressField: TranslationButton, overPage: TranslationBar };
  isBarOpen = false;
  readonly #browser: BrowserViewModel;
  /** The one that is at work, and where. A newer one ends it. */
  #run: Run | undefined;
  /** The page will tell when it has more. */
  #more = Promise.withResolvers<void>();
  /** How often somebody has wanted the page in either language. Only the last wish counts. */
  #wishes = 0;
  /** The user prefers this page as it is. */
  #isDeclined = false;

  constructor(browser: BrowserViewModel) {
    super();
    this.#browser = browser;
    this.onDispose(services.browserTabs.state.subscribe(() => this.notifyListenersSafely()));
  }

  get status(): TabPageTranslationStatus {
    return this.#run?.hasBegun ? enabled : this.#stored;
  }

  get #stored(): TabPageTranslationStatus {
    const { tabId, frame, address } = this.#browser;
    const tab = services.browserTabs.state.value.tabs.find(({ id }) => id === tabId);
    const page = tab?.pages[frame?.index ?? tab.currentPageIndex]; // the tab hears later which page is shown
    return page?.url === address ? page.translationStatus : none;
  }

  /** The first words are on their way. */
  get isWaiting(): boolean {
    return this.#run !== undefined && this.status !== enabled;
  }

  /** A failure in the middle of the page has ended it. */
  get hasStopped(): boolean {
    return this.#run === undefined && this.status === enabled;
  }

  showBar(isOpen: boolean): void {
    this.isBarOpen = isOpen;
    this.notifyListenersSafely();
  }

  /** Some pages change their address by themselves, say while one scrolls, and stay as they are. */
  uriChanged(_from: string, to: string): void {
    this.showBar(false);
    if (this.#run?.frame !== this.#browser.frame) this.#setRun(undefined); // another tab
    this.#more.resolve(); // the new address is one of a translated page, too
    if (this.#browser.progress === 100 && !this.#run) void this.loadStopped(to);
  }

  /** Another page is on its way, or the same one anew. */
  progressChanged(progress: number): void {
    if (progress >= 80) return;
    this.#isDeclined = false;
    this.#setRun(undefined);
  }

  /** The page shows its own language after each load, also where it was translated before. */
  async loadStopped(address: string): Promise<void> {
    await services.browserTabs.loaded(); // the page can be quicker than the tabs
    if (this.disposed || address !== this.#browser.address) return;
    if (this.status === enabled || (readSetting("autoTranslate") && !this.#isDeclined)) await this.translate();
  }

  untranslated(): void {
    this.#more.resolve();
  }

  /** Goes on where it has stopped. */
  async translate(): Promise<void> {
    const wish = ++this.#wishes;
    const isHere = await untilRead(this.#browser);
    const { address, frame } = this.#browser;
    if (!isHere || wish !== this.#wishes || this.disposed || isAppSearchPage(address)) return;
    const run = { frame, hasBegun: this.status === enabled };
    this.#isDeclined = false;
    this.#setRun(run);
    try {
      await this.#follow(run);
    } catch (error) {
      if (this.#run !== run || this.disposed) return;
      this.#setRun(undefined);
      logWarning("PageTranslation", "the translation has stopped", error);
      const hasGone = error instanceof Error && error.message === nothingAnswered && !run.frame?.failure;
      if (hasGone) return;
      const isMissing = error instanceof NoTranslatorError;
      if (isMissing) void this.#store(available);
      showToast(text(isMissing ? "translationUnavailable" : "commonNetworkError"), { type: "error" });
    }
  }

  async showOriginal(): Promise<void> {
    const wasOn = this.status === enabled;
    this.#wishes++;
    this.#isDeclined = true;
    this.#setRun(undefined);
    if (!wasOn) return;
    await this.#store(available);
    await this.#call({ showMode: "original" }).catch(() => {}); // the page may have gone
  }

  /** A page that is translated begins anew. */
  async changeLanguage(which: "originLanguage" | "targetLanguage", language: string): Promise<void> {
    await writeSetting(which, language);
    this.notifyListenersSafely();
    if (this.status !== enabled) return;
    await this.showOriginal();
    await this.translate();
  }

  setAutomatic(isOn: boolean): void {
    void writeSetting("autoTranslate", isOn);
    this.#browser.reporter.report("browser_translation_menu_auto_translate_switch", { to: isOn ? "on" : "off" });
    if (isOn) void this.translate();
    else void this.showOriginal();
  }

  setUnderline(isOn: boolean): void {
    void writeSetting("showUnderline", isOn);
    if (this.status === enabled) this.#call({ showMode: "translated" }).catch(() => {}); // the page may have gone
    this.#browser.reporter.report("browser_translation_menu_underline_switch", { to: isOn ? "on" : "off" });
  }

  override dispose(): void {
    this.#run = undefined;
    super.dispose();
  }

  #setRun(run: Run | undefined): void {
    this.#run = run;
    this.notifyListenersSafely();
  }

  async #follow(run: Run): Promise<void> {
    const [from, to] = [translatorCodeOf(sourceLanguage()), translatorCodeOf(targetLanguage())];
    let translations: Translations = [];
    for (;;) {
      this.#more = Promise.withResolvers();
      const { texts } = await this.#call({ showMode: "translated", translations });
      if (this.#run !== run) return;
      const translated = texts.length ? await translateTexts({ from, to, texts: texts.map(([, words]) => words) }) : [];
      if (this.#run !== run) return; // another page may be there by now
      translations = texts.map(([number], index) => [number, translated[index]!] as const);
      run.hasBegun = true;
      if (this.#stored !== enabled) await this.#store(enabled);
      if (!texts.length) {
        await this.#more.promise;
        await new Promise((resolve) => setTimeout(resolve, pause));
      }
      if (this.#run !== run) return;
    }
  }

  async #call(wish: { showMode: "translated" | "original"; translations?: Translations }): Promise<{
    texts: readonly (readonly [number: number, text: string])[];
  }> {
    const showUnderline = readSetting("showUnderline");
    return JSON.parse(await this.#browser.frame!.callPageMethod("translatePageContent", [{ ...wish, showUnderline }]));
  }

  async #store(translationStatus: TabPageTranslationStatus): Promise<void> {
    const { tabId, address } = this.#browser;
    await services.browserTabs.notePage(tabId, address, { translationStatus });
  }
}
