import { siteNameOf } from "../../ui/pictures/siteNameOf";
import { searchAnswersDisplayText } from "../../ui/web/searchAddresses";
import type { BrowserViewModel } from "./BrowserViewModel";

/** What a page is called in the address field: what was asked for a search, and the site for all others. */
export function addressBarText({ components, address, title }: BrowserViewModel): string {
  for (const component of components) {
    const drawn = component.titleOf?.(address);
    if (drawn) return drawn;
  }
  return searchAnswersDisplayText(address, title) || siteNameOf(address);
}
