/*
 * Turns the banners of the video page's configuration into a carousel in which a tap follows the
 * banner's link. The list component decides by position which banner may move, and `Banner` draws
 * the picture, the video and the words from the fields that are there.
 */
import type { VideoPageBanner } from "../../data/records/config/VideoPageConfig";
import { follow, type Target } from "../../generation/tools/Target";
import { useBannerColors } from "../../generation/tools/useBannerColors";
import { useTexts } from "../../l10n/useTexts";
import { Carousel } from "../../ui/controls/Carousel";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { SilentVideo } from "../../ui/video/SilentVideo";
import styles from "./VideoBanners.module.css";

const interval = 4000;
/**
 * A missing link becomes an empty string, so `link` is always text, while `type` may stay
 * undefined.
 */
const targetOf = ({ jumpLink = "", jumpType }: VideoPageBanner): Target => ({ link: jumpLink, type: jumpType });

/** The service's banners, as wide as the screen. The first one plays its video. */
export function VideoBanners({ banners }: { banners: readonly VideoPageBanner[] }) {
  const text = useTexts();
  return (
    <div className={styles.banners}>
      <Carousel ariaLabel={text("discover")} interval={interval}>
        {banners.map((banner, index) => (
          <Banner key={`${banner.text} ${banner.jumpLink}`} banner={banner} moves={index === 0} />
        ))}
      </Carousel>
    </div>
  );
}

/**
 * `moves` only permits a video: a first banner without `videoUrl` shows its picture like the
 * others.
 */
function Banner({ banner, moves }: { banner: VideoPageBanner; moves: boolean }) {
  const { imageUrl = "", videoUrl, iconImageUrl, buttonWording } = banner;
  // Hooks have to run on each render, so the colours are asked for even when the banner has no
  // button.
  const colors = useBannerColors(banner, { button: "#000", label: "#fff" });
  // The same element serves twice: as the whole picture of a still banner, and as the placeholder
  // of the video in a moving one.
  const picture = <NetworkImageView url={imageUrl} stretched fit="cover" placeholder={null} errorView={null} />;
  return (
    <TapOpacity className={styles.banner} onTap={() => follow(targetOf(banner))}>
      {moves && videoUrl ? <SilentVideo url={videoUrl} placeholder={picture} /> : picture}
      <span className={styles.words} style={colors}>
        <span className={styles.text}>{banner.text}</span>
        {iconImageUrl && <NetworkImageView url={iconImageUrl} height={48} placeholder={null} errorView={null} />}
        {buttonWording && <span className={styles.button}>{buttonWording}</span>}
      </span>
    </TapOpacity>
  );
}
