/*
 * Draws the row of buttons below the web page and passes their taps to the view model. Each tap
 * handled here is reported first and acted on afterwards. The middle button depends on the
 * address: search pages of the app get "share", others what the features draw as page tools.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { isAppSearchPage } from "../../ui/web/searchAddresses";
import { BrowserTabsButton } from "../tabs/BrowserTabsButton";
import styles from "./BrowserToolbar.module.css";
import type { BrowserViewModel } from "./BrowserViewModel";
import { goToDiscoverPage } from "./goToDiscoverPage";
import { PlaceInBrowser } from "./PlaceInBrowser";
import { shareCurrentPage } from "./shareCurrentPage";

/**
 * Shared by the icon buttons here, so that they line up.
 */
const size = { iconSize: 24, boxSize: 44 };

/** The ways through the tab, and to the other tabs. */
export function BrowserToolbar({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  // `canGoForward` only changes the look: a tap on the dimmed button is still reported, and
  // `goForward` then does nothing.
  const { canGoForward, isSearch } = useNotifier(browser, ({ frame, address }) => ({
    canGoForward: frame?.canGoForward ?? false,
    isSearch: isAppSearchPage(address),
  }));
  // Returns the tap handler. The report must come first, as the reporter reads the address at that
  // moment and the action may lead to another page. In a temporary chat nothing is reported, but
  // the action still runs.
  const reported = (event: string, action: () => unknown) => () => {
    browser.reporter.report(event);
    action();
  };
  function openTabs() {
    // Read at the tap and not subscribed to, since only the report needs it; report parameters are
    // strings, hence `String(count)`.
    const count = services.browserTabs.state.value.tabs.length;
    browser.reporter.report("browser_tabs_click", { tabs_count: String(count) });
    browser.openTabsPage();
  }
  // "Back" closes the browser's page when `goBack` returns false, which it does on the tab's first
  // page unless it has just stopped a load.
  return (
    <nav className={styles.bar}>
      <SizedAssetIcon
        {...size}
        name="v3/line/browser_back"
        ariaLabel={text("commonBack")}
        onTap={reported("browser_back_click", () => browser.goBack() || browser.page.close())}
      />
      <SizedAssetIcon
        {...size}
        name="v3/line/browser_forward"
        ariaLabel={text("browserForward")}
        className={canGoForward ? "" : styles.disabled}
        onTap={reported("browser_forward_click", () => browser.goForward())}
      />
      {isSearch ? (
        <SizedAssetIcon
          {...size}
          name="v3/line/share"
          ariaLabel={text("share")}
          onTap={reported("browser_share_click", () => shareCurrentPage(browser))}
        />
      ) : (
        <PlaceInBrowser browser={browser} name="pageTools" />
      )}
      <SizedAssetIcon
        {...size}
        name="v3/line/back_to_home"
        ariaLabel={text("discover")}
        onTap={reported("browser_home_click", goToDiscoverPage)}
      />
      <BrowserTabsButton onTap={openTabs} />
    </nav>
  );
}
