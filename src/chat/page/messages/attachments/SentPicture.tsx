/*
 * Shows one attached picture, either alone within a limited size or as a stretched tile. Both
 * forms share address, cache key and fit, and both sit in a `ViewablePicture`; only the single
 * form brings its own placeholder and error view.
 */
import type { FileInfo } from "../../../../data/records/FileInfo";
import { withoutQuery } from "../../../../foundation/requests/webAddresses";
import { ImagePlaceholder } from "../../../../ui/pictures/ImagePlaceholder";
import { NetworkImageView } from "../../../../ui/pictures/NetworkImageView";
import { ViewablePicture } from "../../../../ui/pictures/ViewablePicture";
import styles from "./SentPicture.module.css";

/** The longest side of a single picture, in px. */
const longest = 300;

interface SentPictureProps {
  file: FileInfo;
  /** A single picture is larger and keeps its shape. */
  single: boolean;
}

export function SentPicture({ file: { fileUrl = "", fileName }, single }: SentPictureProps) {
  // The cache key leaves out the query, so an address that differs only there still means the same
  // cached picture. A file without an address arrives here as an empty string.
  const shared = { url: fileUrl, cacheKey: withoutQuery(fileUrl), fit: "cover", fadeInDuration: 0 } as const;
  const empty = (error: boolean) => (
    <div className={styles.empty}>
      <ImagePlaceholder error={error} />
    </div>
  );
  return (
    <ViewablePicture source={fileUrl} label={fileName} className={single ? styles.single : styles.tile}>
      {single ? (
        <NetworkImageView
          {...shared}
          cacheWidth={longest}
          cacheHeight={longest}
          placeholder={empty(false)}
          errorView={empty(true)}
        />
      ) : (
        <NetworkImageView {...shared} stretched />
      )}
    </ViewablePicture>
  );
}
