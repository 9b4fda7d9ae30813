import type { CSSProperties } from "react";
import type { BannerItem } from "../../../data/records/config/BannerConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { parseHexColor } from "../../../foundation/values/parseHexColor";
import { useTexts } from "../../../l10n/useTexts";
import { Carousel } from "../../../ui/controls/Carousel";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { ThemedNetworkImage } from "../../../ui/pictures/ThemedNetworkImage";
import { useDarkTheme } from "../../../ui/theme/LightThemeScope";
import { canOpen } from "./canOpen";
import styles from "./HomeBannerStrip.module.css";

/** How long a banner stays, in ms. */
export const bannerInterval = 4000;

/** What the service wants to tell, above everything else of the complete layout. */
export function HomeBannerStrip() {
  const text = useTexts();
  const banners = useNotifier(services.appContentConfigManager.bannerConfig)?.operationAd?.filter(canOpen) ?? [];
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

function HomeBannerCard({ banner }: { banner: BannerItem }) {
  const { bannerImageUrl = "", bannerImageUrlDark, buttonWording, jumpLink = "", jumpType } = banner;
  const dark = useDarkTheme();
  const colorOf = (light: string | undefined, other: string | undefined, fallback: string) => {
    const chosen = (dark && other) || light;
    return chosen ? parseHexColor(chosen, fallback) : fallback;
  };
  const colors = {
    "--text": colorOf(banner.textColor, banner.textColorDark, "#fff"),
    "--button": colorOf(banner.buttonBgColor, banner.buttonBgColorDark, "#fff"),
    "--label": colorOf(banner.buttonTextColor, banner.buttonTextColorDark, "#20262e"),
  } as CSSProperties;
  function open() {
    services.eventTracker.reportEvent("new_home_banner_click", { type: jumpLink });
    void services.deepLinkRouter.route(jumpLink, jumpType);
  }
  return (
    <TapOpacity className={styles.card} onTap={open}>
      <span className={styles.picture}>
        <ThemedNetworkImage
          lightUrl={bannerImageUrl}
          darkUrl={bannerImageUrlDark}
          stretched
          fit="fill"
          placeholder={null}
          errorView={null}
        />
      </span>
      <span className={styles.words} style={colors}>
        <span className={styles.text}>{banner.text}</span>
        {buttonWording && <span className={styles.button}>{buttonWording}</span>}
      </span>
    </TapOpacity>
  );
}
