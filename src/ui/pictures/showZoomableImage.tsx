import { type ReactNode, useRef } from "react";
import { pages } from "../pages/pages";
import { usePage } from "../pages/usePage";
import styles from "./showZoomableImage.module.css";
import { useZoom } from "./useZoom";

interface ZoomableImage {
  /** What it shows, for a screen reader. */
  label: string;
  picture: ReactNode;
  /** Controls above the picture. */
  overlay?: ReactNode;
}

/** Opens a picture over the whole screen, where fingers zoom it, move it and drag it away. */
export function showZoomableImage(image: ZoomableImage): void {
  pages.openSheet(() => <ZoomableImageViewer {...image} />);
}

function ZoomableImageViewer({ label, picture, overlay }: ZoomableImage) {
  const page = usePage();
  const viewer = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  useZoom(viewer, content, () => page.close());
  return (
    <div ref={viewer} className={styles.viewer} role="dialog" aria-modal="true" aria-label={label}>
      <div className={styles.backdrop} />
      <div ref={content} className={styles.content}>
        {picture}
      </div>
      <div className={styles.overlay}>{overlay}</div>
    </div>
  );
}
