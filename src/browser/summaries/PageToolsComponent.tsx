import { loadArea } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { isAppSearchPage } from "../../ui/web/searchAddresses";
import { PageAssistantKind } from "../page/BrowserPageArgs";
import type { BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { loadForTap } from "../page/loadForTap";

/**
 * The button with the tools for the page. They open by themselves, once, for people who came for them, but over no other page,
 * such as the one where the next address is being typed.
 */
export class PageToolsComponent implements BrowserPageComponent {
  readonly views = { pageTools: PageToolsButton };
  readonly #browser: BrowserViewModel;
  #hasOpened = false;

  constructor(browser: BrowserViewModel) {
    this.#browser = browser;
    browser.onDispose(browser.page.onTop.subscribe(() => afterFrame(() => this.loadStopped())));
  }

  loadStopped(): void {
    const { args, address, page, progress, frame } = this.#browser;
    const { kind = PageAssistantKind.other } = args;
    if (kind === PageAssistantKind.other || this.#hasOpened || isAppSearchPage(address)) return;
    if (!page.onTop.value || progress < 100 || frame?.failure) return;
    this.#hasOpened = true;
    void open(this.#browser, kind);
  }
}

function PageToolsButton({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  return (
    <SizedAssetIcon
      name="v3/line/chat_in_tessor"
      ariaLabel={text("tools")}
      iconSize={24}
      boxSize={44}
      onTap={() => {
        browser.reporter.report("browser_tool_click");
        void open(browser, PageAssistantKind.other);
      }}
    />
  );
}

/** The chat in it loads with the first use. */
async function open(browser: BrowserViewModel, kind: PageAssistantKind): Promise<void> {
  const areas = (["bots", "config", "files", "voice"] as const).map(loadArea);
  const loaded = await loadForTap(Promise.all([import("./openPageToolsSheet"), ...areas]));
  if (loaded) void loaded[0].openPageToolsSheet(browser, kind);
}
