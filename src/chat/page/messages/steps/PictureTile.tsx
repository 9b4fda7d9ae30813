/*
 * Shows a picture as a small tile and gives its full address to the viewer.
 */
import { withoutQuery } from "../../../../foundation/requests/webAddresses";
import { NetworkImageView } from "../../../../ui/pictures/NetworkImageView";
import { ViewablePicture } from "../../../../ui/pictures/ViewablePicture";
import styles from "./PictureTile.module.css";

interface PictureTileProps {
  url: string;
  thumbnail: string | undefined;
}

/** A square cut out of a picture. */
export function PictureTile({ url, thumbnail }: PictureTileProps) {
  // With `||` an empty thumbnail address falls back to the picture as well, which `??` would let
  // through.
  const shown = thumbnail || url;
  return (
    <ViewablePicture source={url} thumbnail={shown} className={styles.tile}>
      <NetworkImageView url={shown} cacheKey={withoutQuery(shown)} stretched fit="cover" />
    </ViewablePicture>
  );
}
