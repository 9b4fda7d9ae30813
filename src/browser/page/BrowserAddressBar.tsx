/*
 * Draws the bar above a web page: a button to close, the address with a sign for its kind, a menu
 * and the loading progress. What it shows is picked from the browser's view model through
 * `useNotifier`, and taps go to functions that receive the same view model. Two further places are
 * left to `PlaceInBrowser`, inside and beside the field.
 */
import type { CSSProperties } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { isSearchAgentAddress, isSearchAnswersAddress } from "../../ui/web/searchAddresses";
import { addressBarText } from "./addressBarText";
import styles from "./BrowserAddressBar.module.css";
import type { BrowserViewModel } from "./BrowserViewModel";
import { closeBrowserPage } from "./closeBrowserPage";
import { openAddressSearch } from "./openAddressSearch";
import { PlaceInBrowser } from "./PlaceInBrowser";
import { showBrowserActionMenu } from "./showBrowserActionMenu";

/** Where the page is, what kind of page it is, and how far it has loaded. */
export function BrowserAddressBar({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  // The lock needs both an `https:` address and a frame without a failure, so a page that failed
  // to load doesn't show it.
  const { address, shown, progress, isSecure } = useNotifier(browser, (browser) => ({
    address: browser.address,
    shown: addressBarText(browser),
    progress: browser.progress,
    isSecure: browser.address.startsWith("https:") && !browser.frame?.failure,
  }));

  // Being a search outranks being secure: its address gets the search icon even over `https:`.
  const isSearch = isSearchAgentAddress(address) || isSearchAnswersAddress(address);

  function search() {
    browser.reporter.report("browser_address_bar_click");
    void openAddressSearch(browser);
  }
  // An address is laid out from the right edge, while the inner `bdi` keeps its own characters in
  // order; without it, slashes or dots at its ends could jump to the other side. Words of a search
  // take their direction from their own letters. The progress goes from 0 to 100 and reaches the
  // styles as a fraction, 40 as 0.4; at 100 the bar is hidden from screen readers.
  return (
    <header className={styles.bar}>
      <SizedAssetIcon
        name="v3/line/close"
        ariaLabel={text("closeBrowser")}
        iconSize={20}
        boxSize={48}
        onTap={() => closeBrowserPage(browser)}
      />
      <div className={styles.field}>
        <TapOpacity className={styles.address} onTap={search}>
          <Icon
            name={isSearch ? "v3/line/search" : isSecure ? "v3/line/browser_lock" : "v3/line/info"}
            size={16}
            className={styles.kind}
          />
          <bdi dir={isSearch ? "auto" : "rtl"} className={styles.text}>
            {isSearch ? shown : <bdi>{shown}</bdi>}
          </bdi>
        </TapOpacity>
        <PlaceInBrowser browser={browser} name="inAddressField" />
      </div>
      <PlaceInBrowser browser={browser} name="besideAddressField" />
      <SizedAssetIcon
        name="v3/line/action_more"
        ariaLabel={text("more")}
        iconSize={20}
        boxSize={44}
        onTap={() => showBrowserActionMenu(browser)}
      />
      <div
        role="progressbar"
        aria-label={text("loading")}
        aria-valuenow={progress}
        aria-hidden={progress === 100}
        className={styles.progress}
        data-progress={progress}
        style={{ "--progress": progress / 100 } as CSSProperties}
      />
    </header>
  );
}
