import { useState } from "react";
import { GalleryPreviewFrame } from "../../generation/tools/GalleryPreviewFrame";
import { useTexts } from "../../l10n/useTexts";
import type { ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { SilentVideo } from "../../ui/video/SilentVideo";
import styles from "./VideoGalleryPreviewPage.module.css";

/** Shows a sample large and plays it without sound. */
export default function VideoGalleryPreviewPage({ videoUrl, thumbnailUrl }: ParametersOf<"/video_gallery_preview">) {
  const text = useTexts();
  const page = usePage();
  const [aspectRatio, setAspectRatio] = useState<number>();
  return (
    <GalleryPreviewFrame label={text("video")} onMakeSame={() => page.close(true)}>
      <div className={styles.film} style={{ aspectRatio }}>
        <SilentVideo
          url={videoUrl}
          fit="contain"
          onShape={setAspectRatio}
          placeholder={thumbnailUrl && <NetworkImageView url={thumbnailUrl} stretched placeholder={null} />}
        />
      </div>
    </GalleryPreviewFrame>
  );
}
