/*
 * Turns the service's banner configuration into a carousel of cards. It follows the configuration,
 * so banners that arrive later appear without a reload.
 */
import type { BannerItem } from "../../../data/records/config/BannerConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { BannerCard, bannerInterval } from "../../../image/tools/BannerCard";
import { useTexts } from "../../../l10n/useTexts";
import { Carousel } from "../../../ui/controls/Carousel";
import styles from "./HomeBannerStrip.module.css";

/** The service's banners, at the top of the complete layout. */
export function HomeBannerStrip() {
  const text = useTexts();
  // A configuration that hasn't come yet and one without banners both end as an empty list, and
  // then the strip leaves no gap on the page.
  const banners = useNotifier(services.appContentConfigManager.bannerConfig)?.operationAd ?? [];
  if (banners.length === 0) return null;
  return (
    <div className={styles.strip}>
      <Carousel ariaLabel={text("discover")} interval={bannerInterval}>
        {banners.map((banner, index) => (
          <HomeBannerCard key={banner.key ?? index} banner={banner} />
        ))}
      </Carousel>
    </div>
  );
}

/**
 * Translates the record's field names into the card's props. The whole record goes in as `colors`,
 * so the card picks its colours from there.
 */
function HomeBannerCard({ banner }: { banner: BannerItem }) {
  return (
    <BannerCard
      title={banner.text}
      button={banner.buttonWording}
      image={banner.bannerImageUrl}
      imageDark={banner.bannerImageUrlDark}
      colors={banner}
      link={banner.jumpLink}
      linkType={banner.jumpType}
    />
  );
}
