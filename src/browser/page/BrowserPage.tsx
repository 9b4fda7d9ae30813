/*
 * Lays out one browser tab: the address bar on top, the web page or what features draw in its
 * place, and the toolbar below. The view model holds the state; the component redraws on its
 * changes and on those of its bars, and hands taps, "back" and the page's wishes to it. When the
 * bars come or go, the web page is told of the shift first and gets its new area a frame later.
 */
import { type CSSProperties, useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { afterFrame } from "../../platform/frames";
import { useElementSize } from "../../ui/controls/useElementSize";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { useBackHandler } from "../../ui/pages/usePage";
import { siteNameOf } from "../../ui/pictures/siteNameOf";
import { TsWebView } from "../../ui/web/TsWebView";
import { TabPicture } from "../tabs/TabPicture";
import { BrowserAddressBar } from "./BrowserAddressBar";
import styles from "./BrowserPage.module.css";
import { BrowserToolbar } from "./BrowserToolbar";
import { BrowserViewModel } from "./BrowserViewModel";
import { PlaceInBrowser } from "./PlaceInBrowser";

export const model = (args: ParametersOf<"/browser">, page: PageHandle) => new BrowserViewModel(args, page);

/** A web page between the address field and the browser's buttons. */
export default function BrowserPage({ model: browser }: { model: BrowserViewModel }) {
  // The frame stays the same object while it loads, so `hasContent` is picked out as a value of
  // its own. Until the tab is known there is no frame, and the address is the wanted one.
  const { frame, address, title, tabId, hasContent } = useNotifier(browser, ({ frame, address, title, tabId }) => ({
    frame,
    address,
    title,
    tabId,
    hasContent: frame?.hasContent ?? false,
  }));
  // The bars notify their own listeners, not those of the view model, so they need a second
  // subscription.
  const areBarsVisible = useNotifier(browser.bars, ({ visible }) => visible);
  const [top, { height: topHeight }] = useElementSize<HTMLDivElement>();
  const [bottom, { height: bottomHeight }] = useElementSize<HTMLDivElement>();
  // The web page hears of its new place a frame before, and scrolls along.
  const [fillsScreen, setFillsScreen] = useState(false);
  useEffect(() => {
    // `fillsScreen` trails the bars by a frame. With a top bar of 56 px, hiding announces -56 and
    // showing 56; once the state has caught up, the effect ends here. What `afterFrame` returns
    // becomes the effect's cleanup.
    if (fillsScreen === !areBarsVisible) return;
    frame?.expectMove(areBarsVisible ? topHeight : -topHeight);
    return afterFrame(() => setFillsScreen(!areBarsVisible));
  }, [areBarsVisible, fillsScreen, frame, topHeight]);
  // Made once, so the web view gets the same object at each render. It keeps the first `browser`
  // it saw.
  const [guide] = useState(() => ({
    openWindow: (wanted: string) => browser.openWindow(wanted),
    takeOver: (address: string, isWanted: boolean) => browser.takeOver(address, isWanted),
  }));
  // `goBack` returns false when there is no load to stop and no earlier page. It also holds the
  // bars on the screen for a while.
  useBackHandler(() => browser.goBack());
  // Keys with the tab's id build the web view and picture anew for another tab; the prefix keeps
  // the two siblings' keys apart. Hidden bars are inert, so they take neither focus nor taps.
  return (
    <div
      className={styles.page}
      data-bars={areBarsVisible ? "shown" : "hidden"}
      style={{ "--top": `${topHeight}px`, "--bottom": `${bottomHeight}px` } as CSSProperties}
    >
      <div ref={top} className={styles.top} inert={!areBarsVisible}>
        <BrowserAddressBar browser={browser} />
      </div>
      <main className={styles.area} data-fills-screen={fillsScreen || undefined}>
        {frame && <TsWebView key={tabId} frame={frame} title={title || siteNameOf(address)} guide={guide} />}
        <TabPicture
          key={`picture ${tabId}`}
          tabId={tabId}
          className={`${styles.picture} ${hasContent ? styles.away : ""}`}
        />
        <PlaceInBrowser browser={browser} name="inPlaceOfPage" />
        <div className={styles.over}>
          <PlaceInBrowser browser={browser} name="overPage" />
        </div>
      </main>
      <div ref={bottom} className={styles.bottom} inert={!areBarsVisible} data-lower-bar>
        <PlaceInBrowser browser={browser} name="aboveToolbar" />
        <BrowserToolbar browser={browser} />
      </div>
    </div>
  );
}
