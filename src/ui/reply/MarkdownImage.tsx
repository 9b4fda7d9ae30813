import type { CSSProperties, MouseEvent } from "react";
import { logInfo } from "../../foundation/log/logger";
import { webAddress } from "../../foundation/requests/webAddresses";
import { useTexts } from "../../l10n/useTexts";
import { ImagePlaceholder } from "../pictures/ImagePlaceholder";
import { NetworkImageView } from "../pictures/NetworkImageView";
import { showZoomableImage } from "../pictures/showZoomableImage";
import { Tappable } from "../touch/Tappable";
import styles from "./MarkdownImage.module.css";

/** A picture as wide as the text. A tap lets it fly to the middle of the whole screen. */
export function MarkdownImage({ src, alt }: { src: string; alt: string }) {
  const text = useTexts();
  // An address without a host would ask the app's own.
  if (!webAddress(src)) return <ImagePlaceholder error />;
  const label = alt || text("image");
  const picture = <NetworkImageView url={src} cacheKey={src.split("?", 1)[0]!} fadeInDuration={0} />;
  const open = ({ currentTarget }: MouseEvent<HTMLElement>) => {
    logInfo("MarkdownImageBuilder", `open photo detail page for ${src}`);
    const place = { "--place": placeOnScreen(currentTarget.getBoundingClientRect()) } as CSSProperties;
    showZoomableImage({
      label,
      picture: (
        <div className={styles.opened} style={place}>
          {picture}
        </div>
      ),
    });
  };
  return (
    <Tappable className={styles.image} ariaLabel={label} onTap={open}>
      {picture}
    </Tappable>
  );
}

/** Moves a picture that fills the screen to where it stands in the text. */
function placeOnScreen({ left, top, width, height }: DOMRect): string {
  const x = left + (width - innerWidth) / 2;
  const y = top + (height - innerHeight) / 2;
  return `translate(${x}px, ${y}px) scale(${Math.max(width / innerWidth, height / innerHeight)})`;
}
