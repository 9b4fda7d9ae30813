import type { TabPage } from "../../data/records/TabPage";
import type { TabEntity } from "../../data/tables/coreTables";
import { TabPageTranslationStatus } from "../../foundation/enumerations";
import { text } from "../../l10n/texts";
import type { FrameEntry } from "../../ui/web/FrameHistory";

/** What a tab shows that has no page yet. */
export const homeAddress = "tessor://home";

export function newTabPage(url: string, more: Partial<TabPage> = {}): TabPage {
  return { originUrl: url, url, translationStatus: TabPageTranslationStatus.none, summarized: false, ...more };
}

export function currentTabPage({ pages, currentPageIndex }: TabEntity): TabPage {
  return pages[currentPageIndex] ?? pages.at(-1) ?? newTabPage(homeAddress, { title: text("home") });
}

export function isHomeTab(tab: TabEntity): boolean {
  return tab.pages.length === 0 || tab.pages.at(-1)!.url === homeAddress;
}

/** The pages as a frame takes them up again. */
export function framePagesOf({ pages }: TabEntity): FrameEntry[] {
  return pages.map(({ originUrl, url, title = "", iconUrl, ledBy }) => ({
    asked: originUrl,
    address: url,
    title,
    icon: iconUrl,
    ledBy,
  }));
}

/**
 * A frame's list of pages as the tab keeps it. A page that was there before at its place, asked for by the same address,
 * keeps what the browser knows of it.
 */
export function tabPagesFrom(shown: readonly FrameEntry[], before: readonly TabPage[]): TabPage[] {
  // A full list loses its first page when another one comes.
  const first = before.findIndex(({ originUrl }) => originUrl === shown[0]?.asked);
  const lost = first > 0 && shown.length === before.length ? first : 0;
  return shown.map(({ asked, address, title, icon, ledBy }, index) => {
    const former = before[index + lost];
    const known = former?.originUrl === asked ? former : undefined;
    const page = known ?? newTabPage(asked);
    return { ...page, url: address, title: title || page.title, iconUrl: icon ?? page.iconUrl, ledBy };
  });
}
