import type { BrowserPlace } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";

/** What the browser's features draw in one place. */
export function PlaceInBrowser({ browser, name }: { browser: BrowserViewModel; name: BrowserPlace }) {
  return browser.components.map(({ views }, index) => {
    const View = views?.[name];
    // biome-ignore lint/suspicious/noArrayIndexKey: the features of a page never change
    return View && <View key={index} browser={browser} />;
  });
}
