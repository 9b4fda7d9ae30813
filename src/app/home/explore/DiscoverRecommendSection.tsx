/*
 * Lists the recommended items of the app's content config as cards under a heading. The list comes
 * through a notifier, so the section appears once there are items and leaves no empty heading
 * before that. Each card picks its picture and colors for the current theme and opens its link
 * through the deep link router.
 */
import type { DiscoverRecommendItem } from "../../../data/records/config/DiscoverRecommendItem";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { parseHexColor } from "../../../foundation/values/parseHexColor";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { useDarkTheme } from "../../../ui/theme/LightThemeScope";
import { HomeSection } from "../sections/HomeSection";
import styles from "./DiscoverRecommendSection.module.css";
import { inAppType } from "./inAppType";

export function DiscoverRecommendSection() {
  const text = useTexts();
  // A missing list counts as empty.
  const items = useNotifier(services.appContentConfigManager.discoverRecommendList) ?? [];
  if (items.length === 0) return null;
  return (
    <HomeSection title={text("recommended")}>
      <ul className={styles.cards}>
        {items.map((item, index) => (
          <li key={item.key ?? index}>
            <DiscoverRecommendCard item={item} />
          </li>
        ))}
      </ul>
    </HomeSection>
  );
}

function DiscoverRecommendCard({ item }: { item: DiscoverRecommendItem }) {
  const { title, content, jumpLink, jumpType } = item;
  const dark = useDarkTheme();
  // The two themes don't stand in for each other: in the dark theme an item with only
  // `bannerImageUrl` shows no picture, and its frame is left out too.
  const picture = dark ? item.bannerImageUrlDark : item.bannerImageUrl;
  // The colors come as a pair, title first. In the dark theme that is `titleColorDark` and
  // `contentColorDark`.
  const [titleColor, contentColor] = dark
    ? [item.titleColorDark, item.contentColorDark]
    : [item.titleColor, item.contentColor];
  function open() {
    // A card without a link or a jump type is still shown, but its tap neither reports an event
    // nor opens anything.
    if (!jumpLink || !jumpType) return;
    services.eventTracker.reportEvent("new_discover_card_click", { type: jumpLink });
    void services.deepLinkRouter.route(jumpLink, inAppType(jumpType));
  }
  return (
    <TapOpacity className={styles.card} onTap={open}>
      {picture && (
        <span className={styles.picture}>
          <NetworkImageView url={picture} stretched fit="cover" placeholder={null} errorView={null} />
        </span>
      )}
      <span className={styles.title} style={{ color: parseHexColor(titleColor ?? "") }}>
        {title}
      </span>
      <span className={styles.content} style={{ color: parseHexColor(contentColor ?? "") }}>
        {content}
      </span>
    </TapOpacity>
  );
}
