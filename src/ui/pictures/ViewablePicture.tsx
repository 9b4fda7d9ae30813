import { type ReactNode, use, useId } from "react";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { useTexts } from "../../l10n/useTexts";
import { Flying } from "../flying/Flying";
import { Tappable } from "../touch/Tappable";
import { saveImage, shareImage } from "./imageSharing";
import { NetworkImageView } from "./NetworkImageView";
import { PictureActions } from "./PictureActions";
import { PictureEvents } from "./PictureEvents";
import { showZoomableImage } from "./showZoomableImage";
import styles from "./ViewablePicture.module.css";

interface ViewablePictureProps {
  /** A web address, or the path of one of the app's own files. */
  source: string;
  /** What it shows, for a screen reader. */
  label?: string;
  /** A smaller one, which stands in until the picture is there. */
  thumbnail?: string;
  /** Of the box that the picture fills. It is cut to the box's corners. */
  className?: string | undefined;
  /** The picture as it stands here. */
  children: ReactNode;
}

/** A picture that a tap opens: it flies into a view over the whole screen, can be zoomed, saved and shared, and flies back. */
export function ViewablePicture({ source, label, thumbnail, className = "", children }: ViewablePictureProps) {
  const text = useTexts();
  const name = useId(); // the same picture may stand twice on a page
  const report = use(PictureEvents);
  const shown = label || text("image");
  const save = () => {
    report?.("chat_photo_preview_save_click");
    return saveImage(source);
  };
  const share = () => {
    report?.("chat_photo_preview_share_click");
    return shareImage(source);
  };
  const open = () =>
    showZoomableImage({
      label: shown,
      picture: (
        <Flying name={name} className={styles.large}>
          <LargePicture source={source} thumbnail={thumbnail} />
        </Flying>
      ),
      overlay: <PictureActions onSave={save} onShare={share} />,
    });
  return (
    <Tappable className={`${styles.button} ${className}`} ariaLabel={shown} onTap={open}>
      <Flying name={name} className={styles.picture}>
        {children}
      </Flying>
    </Tappable>
  );
}

function LargePicture({ source, thumbnail }: Pick<ViewablePictureProps, "source" | "thumbnail">) {
  const small = thumbnail && thumbnail !== source && (
    <NetworkImageView url={thumbnail} cacheKey={withoutQuery(thumbnail)} stretched />
  );
  return (
    <NetworkImageView
      url={source}
      cacheKey={withoutQuery(source)}
      stretched
      fadeInDuration={0}
      placeholder={small || undefined}
    />
  );
}
