import { services } from "../../foundation/services";
import { follow, type Target } from "../../generation/tools/Target";
import { type BannerColors, useBannerColors } from "../../generation/tools/useBannerColors";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { ThemedNetworkImage } from "../../ui/pictures/ThemedNetworkImage";
import styles from "./BannerCard.module.css";

/** How long a banner stays, in ms. */
export const bannerInterval = 4000;

interface BannerCardProps {
  title: string | undefined;
  /** What the button says, which only adorns the card. */
  button: string | undefined;
  image: string | undefined;
  imageDark: string | undefined;
  /** The banner as the service sends it has them. */
  colors: BannerColors;
  link: string | undefined;
  linkType: Target["type"];
}

/** One banner of a carousel: words in the picture's first half. */
export function BannerCard({ title, button, image = "", imageDark, colors, link = "", linkType }: BannerCardProps) {
  function open() {
    services.eventTracker.reportEvent("new_home_banner_click", { type: link });
    follow({ link, type: linkType });
  }
  return (
    <TapOpacity className={styles.card} onTap={open}>
      <span className={styles.picture}>
        <ThemedNetworkImage
          lightUrl={image}
          darkUrl={imageDark}
          stretched
          fit="cover"
          alignment="left"
          placeholder={null}
          errorView={null}
        />
      </span>
      <span className={styles.words} style={useBannerColors(colors)}>
        <span className={styles.text}>{title}</span>
        {button && <span className={styles.button}>{button}</span>}
      </span>
    </TapOpacity>
  );
}
