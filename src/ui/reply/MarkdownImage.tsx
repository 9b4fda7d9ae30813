import { logInfo } from "../../foundation/logger";
import { webAddress } from "../../foundation/webAddresses";
import { useTexts } from "../../l10n/useTexts";
import { ImagePlaceholder } from "../pictures/ImagePlaceholder";
import { NetworkImageView } from "../pictures/NetworkImageView";
import { showZoomableImage } from "../pictures/showZoomableImage";
import { Tappable } from "../touch/Tappable";
import styles from "./MarkdownImage.module.css";

/** A picture as wide as the text. A tap opens it over the whole screen. */
export function MarkdownImage({ src, alt }: { src: string; alt: string }) {
  const text = useTexts();
  // An address without a host would ask the app's own.
  if (!webAddress(src)) return <ImagePlaceholder error />;
  const label = alt || text("image");
  const picture = <NetworkImageView url={src} cacheKey={src.split("?", 1)[0]!} fadeInDuration={0} />;
  const open = () => {
    logInfo("MarkdownImageBuilder", `open photo detail page for ${src}`);
    showZoomableImage({ label, picture });
  };
  return (
    <Tappable className={styles.image} ariaLabel={label} onTap={open}>
      {picture}
    </Tappable>
  );
}
