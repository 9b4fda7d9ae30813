import { useId, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Flying } from "../../ui/flying/Flying";
import { Pager } from "../../ui/pager/Pager";
import { Tappable } from "../../ui/touch/Tappable";
import { ResultBox } from "../create/ResultBox";
import type { ResultPicture } from "../engine/GenerationRecord";
import { Dots } from "./Dots";
import styles from "./GeneratedImageGallery.module.css";
import { GeneratedImageView } from "./GeneratedImageView";
import { showGeneratedImages } from "./showGeneratedImages";

interface GeneratedImageGalleryProps {
  pictures: readonly ResultPicture[];
  /** That of the box. Without one it is a square. */
  aspectRatio?: number | undefined;
  /** Which one is in front at first. */
  firstPage?: number | undefined;
  /** Hears which one is in front. */
  onTurn?: ((page: number) => void) | undefined;
}

/** The pictures of a run, one beside the other. A tap opens one over the whole screen, where one can turn on. */
export function GeneratedImageGallery({ pictures, aspectRatio, firstPage = 0, onTurn }: GeneratedImageGalleryProps) {
  const text = useTexts();
  const flight = useId();
  const [page, setPage] = useState(firstPage);
  const turnTo = (index: number) => {
    setPage(index);
    onTurn?.(index);
  };
  return (
    <ResultBox aspectRatio={aspectRatio}>
      <Pager page={page} onTurn={turnTo} label={text("result")}>
        {pictures.map(({ url, thumbnail }, index) => (
          <div key={url} className={styles.page}>
            <Tappable
              className={styles.touched}
              ariaLabel={text("image")}
              onTap={() => showGeneratedImages({ pictures, first: index, flight, onTurn: turnTo })}
            />
            <Flying name={flightOf(flight, index === page)} className={styles.picture}>
              <GeneratedImageView url={url} thumbnail={thumbnail} />
            </Flying>
          </div>
        ))}
      </Pager>
      <Dots count={pictures.length} current={page} />
    </ResultBox>
  );
}

/** Only the picture in front flies: those beside it lie out of sight. */
export function flightOf(flight: string, isInFront: boolean): string {
  return isInFront ? flight : `beside ${flight}`;
}
