import { webAddress, withoutQuery } from "../../foundation/requests/webAddresses";
import { ImagePlaceholder } from "../pictures/ImagePlaceholder";
import { NetworkImageView } from "../pictures/NetworkImageView";
import { ViewablePicture } from "../pictures/ViewablePicture";
import styles from "./MarkdownImage.module.css";

/** A picture as wide as the text. */
export function MarkdownImage({ src, alt }: { src: string; alt: string }) {
  // An address of the app's own host, or without any, would ask that host in the user's name.
  const address = webAddress(src);
  if (!address || address.origin === location.origin) return <ImagePlaceholder error />;
  return (
    <ViewablePicture source={src} label={alt} className={styles.image}>
      <NetworkImageView url={src} cacheKey={withoutQuery(src)} fadeInDuration={0} />
    </ViewablePicture>
  );
}
