/*
 * Shows a sample video in the frame shared with other gallery previews. Asking for the same closes
 * the page with true, and the caller carries on from there.
 */
import { type CSSProperties, useState } from "react";
import { GalleryPreviewFrame } from "../../generation/tools/GalleryPreviewFrame";
import styles from "../../generation/tools/GalleryPreviewFrame.module.css";
import { useTexts } from "../../l10n/useTexts";
import type { ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { SilentVideo } from "../../ui/video/SilentVideo";

/** Shows a sample large and plays it without sound. */
export default function VideoGalleryPreviewPage({ videoUrl, thumbnailUrl }: ParametersOf<"/video_gallery_preview">) {
  const text = useTexts();
  const page = usePage();
  // A guess that reserves room until the video reports its real shape through `onShape`. The style
  // sheet gets it as `--ratio`, which React's style type doesn't know, hence the cast.
  const [ratio, setRatio] = useState(4 / 3);
  return (
    <GalleryPreviewFrame label={text("video")} onMakeSame={() => page.close(true)}>
      <div className={styles.media} style={{ "--ratio": ratio } as CSSProperties}>
        <SilentVideo
          url={videoUrl}
          fit="contain"
          onShape={setRatio}
          placeholder={thumbnailUrl && <NetworkImageView url={thumbnailUrl} stretched placeholder={null} />}
        />
      </div>
    </GalleryPreviewFrame>
  );
}
