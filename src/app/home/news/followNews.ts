/*
 * Connects the home page's announcements with what is on the screen. Every change of the pages,
 * the overlays, the home page or the news runs one check, which clears the open tab's mark and
 * then shows its notice if one is due.
 */
import { logWarning } from "../../../foundation/log/logger";
import { anyOf } from "../../../foundation/until";
import { overlays } from "../../../ui/overlay/showOverlay";
import { pages } from "../../../ui/pages/pages";
import type { HomePageViewModel } from "../HomePageViewModel";

/** Removes the mark of the tab that is open, and shows its notice as soon as nothing lies above the home page. */
export function followNews(home: HomePageViewModel): void {
  // Covers the time from loading the notice's code until the notice closes, since further changes
  // run the check again meanwhile.
  let isShowing = false;
  const isInSight = () => !home.disposed && pages.top?.path === "/home" && !pages.isOpening && !overlays.modal.length;
  const look = async () => {
    const news = home.news[home.currentTab];
    if (!news || !isInSight()) return;
    news.unmark();
    const popup = news.unshown;
    if (!popup || isShowing) return;
    isShowing = true;
    try {
      const { showNewFeaturePopup } = await import("./showNewFeaturePopup");
      // Loading takes time, in which the user may have left the tab or opened something. The
      // announcement then stays unshown, and a later change tries again.
      if (isInSight() && home.currentTab === news.kind) {
        // Stored before the notice opens, so that checks during and after it no longer find this
        // announcement due.
        news.markShown(popup);
        await showNewFeaturePopup(news.kind, popup);
      }
    } catch (error) {
      logWarning("HomePageViewModel", "the notice shows another time", error);
    }
    isShowing = false;
  };
  const allNews = Object.values(home.news);
  home.onDispose(
    anyOf(pages, overlays, home, ...allNews).subscribe(look),
    ...allNews.map((news) => () => news.dispose()),
  );
}
