import { type RefObject, useRef, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Flying } from "../../ui/flying/Flying";
import { Pager } from "../../ui/pager/Pager";
import { pages } from "../../ui/pages/pages";
import { usePage } from "../../ui/pages/usePage";
import { PictureActions } from "../../ui/pictures/PictureActions";
import { useZoom } from "../../ui/pictures/useZoom";
import { closeKeyboard } from "../../ui/viewport";
import type { ResultPicture } from "../engine/GenerationRecord";
import { Dots } from "./Dots";
import { flightOf } from "./GeneratedImageGallery";
import { GeneratedImageView } from "./GeneratedImageView";
import { saveResults, shareResults } from "./keepResults";
import styles from "./showGeneratedImages.module.css";

interface GeneratedImages {
  readonly pictures: readonly ResultPicture[];
  /** Which one is in front at first. */
  readonly first?: number;
  /** The name under which the picture in front flies from the page below, and back. */
  readonly flight?: string;
  /** Hears which one is in front. */
  readonly onTurn?: (page: number) => void;
}

/**
 * Opens the pictures of a run over the whole screen, where they can be turned, zoomed, saved and shared. They are in no
 * address, or a link from outside could show any picture as the user's own.
 */
export function showGeneratedImages(images: GeneratedImages): void {
  closeKeyboard(); // or it would come back over the result
  pages.openSheet(() => <GeneratedImagesViewer {...images} />);
}

function GeneratedImagesViewer({ pictures, first = 0, flight = "", onTurn }: GeneratedImages) {
  const text = useTexts();
  const viewer = useRef<HTMLDivElement>(null);
  const [page, setPage] = useState(first);
  const turnTo = (index: number) => {
    setPage(index);
    onTurn?.(index);
  };
  const shown = [pictures[page]!.url];
  return (
    <div ref={viewer} className={styles.viewer} role="dialog" aria-modal="true" aria-label={text("result")}>
      <div className={styles.backdrop} />
      <Pager page={page} onTurn={turnTo} label={text("image")}>
        {pictures.map((picture, index) => (
          <ZoomedPicture
            key={picture.url}
            picture={picture}
            flight={flightOf(flight || picture.url, index === page)}
            viewer={viewer}
          />
        ))}
      </Pager>
      <div className={styles.overlay}>
        {/* Anew for each picture: the buttons of one that still loads take no further tap. */}
        <PictureActions key={page} onSave={() => saveResults(shown)} onShare={() => shareResults(shown)} />
      </div>
      <div className={styles.place}>
        <Dots count={pictures.length} current={page} />
      </div>
    </div>
  );
}

interface ZoomedPictureProps {
  picture: ResultPicture;
  flight: string;
  viewer: RefObject<HTMLElement | null>;
}

function ZoomedPicture({ picture: { url, thumbnail }, flight, viewer }: ZoomedPictureProps) {
  const sheet = usePage();
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  useZoom(box, content, () => sheet.close(), { inPager: true, shade: viewer, most: 2.5 });
  return (
    <div ref={box} className={styles.page}>
      <div ref={content} className={styles.content}>
        <Flying name={flight} className={styles.picture}>
          <GeneratedImageView url={url} thumbnail={thumbnail} />
        </Flying>
      </div>
    </div>
  );
}
