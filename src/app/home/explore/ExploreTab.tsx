/*
 * Lays out the explore tab as a heading with the banner strip, the tools grid and the
 * recommendations below it, in that order. The sections get no props, so each finds its own
 * content.
 */
import { useTexts } from "../../../l10n/useTexts";
import { DiscoverBannerStrip } from "./DiscoverBannerStrip";
import { DiscoverRecommendSection } from "./DiscoverRecommendSection";
import { DiscoverToolsGrid } from "./DiscoverToolsGrid";
import styles from "./ExploreTab.module.css";

/** What can be done besides chatting. */
export function ExploreTab() {
  const text = useTexts();
  return (
    <div className={styles.page}>
      <h1 className={styles.title}>{text("discover")}</h1>
      <div className={styles.sections}>
        <DiscoverBannerStrip />
        <DiscoverToolsGrid />
        <DiscoverRecommendSection />
      </div>
    </div>
  );
}
