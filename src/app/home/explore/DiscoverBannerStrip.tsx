/*
 * Shows the `discoverAd` banners of the app's content config in a carousel, and nothing at all
 * without banners. The strip follows the config's notifier, so banners that arrive later appear by
 * themselves. A tap on a card reports the link and hands it to the deep link router.
 */
import type { BannerItem } from "../../../data/records/config/BannerConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { bannerInterval } from "../../../image/tools/BannerCard";
import { useTexts } from "../../../l10n/useTexts";
import { Carousel } from "../../../ui/controls/Carousel";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { ThemedNetworkImage } from "../../../ui/pictures/ThemedNetworkImage";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./DiscoverBannerStrip.module.css";
import { inAppType } from "./inAppType";

export function DiscoverBannerStrip() {
  const text = useTexts();
  // A config that isn't there yet and one without `discoverAd` both end as an empty list, which
  // hides the strip.
  const banners = useNotifier(services.appContentConfigManager.bannerConfig)?.discoverAd ?? [];
  if (banners.length === 0) return null;
  return (
    <div className={styles.strip}>
      <Carousel ariaLabel={text("discover")} interval={bannerInterval} extent={0.8} dots={false}>
        {banners.map((banner, index) => (
          <DiscoverBannerCard key={banner.key ?? index} banner={banner} />
        ))}
      </Carousel>
    </div>
  );
}

/**
 * The button wording and its arrow appear together or not at all. The wording is no button of its
 * own: the whole card takes the tap.
 */
function DiscoverBannerCard({ banner }: { banner: BannerItem }) {
  const { bannerImageUrl = "", bannerImageUrlDark, buttonWording, jumpLink = "", jumpType } = banner;
  // The event is reported first and carries the raw link, while the router also gets the converted
  // jump type. Nothing waits for the routing to finish.
  function open() {
    services.eventTracker.reportEvent("new_discover_banner_click", { type: jumpLink });
    void services.deepLinkRouter.route(jumpLink, inAppType(jumpType));
  }
  return (
    <TapOpacity className={styles.card} onTap={open}>
      <span className={styles.words}>
        <span className={styles.text}>{banner.text}</span>
        {buttonWording && (
          <span className={styles.link}>
            {buttonWording}
            <Icon name="v5/line/arrow_right" size={14} />
          </span>
        )}
      </span>
      <span className={styles.picture}>
        <ThemedNetworkImage
          lightUrl={bannerImageUrl}
          darkUrl={bannerImageUrlDark}
          stretched
          placeholder={null}
          errorView={null}
        />
      </span>
    </TapOpacity>
  );
}
