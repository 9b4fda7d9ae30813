/*
 * Lays the pictures of a run into a pager and, when there are several, shows the place of the one
 * in front. The page is local state: a turn of the pager moves it, which redraws the counter, and
 * the same index goes on to the parent.
 */
import { useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Pager } from "../../ui/pager/Pager";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { ViewablePicture } from "../../ui/pictures/ViewablePicture";
import { type GenerationRecord, resultPictures } from "../engine/GenerationRecord";
import { ResultBox } from "./ResultBox";
import styles from "./ResultPictures.module.css";

interface ResultPicturesProps {
  record: GenerationRecord;
  aspectRatio?: number | undefined;
  /** Hears which one is in front. */
  onTurn?: (page: number) => void;
}

/** The pictures of a run, one beside the other. A tap opens one over the whole screen. */
export function ResultPictures({ record, aspectRatio, onTurn }: ResultPicturesProps) {
  const text = useTexts();
  // Counts from zero, and the counter adds one: page 1 of four pictures reads 2/4. A new record
  // doesn't reset it, so a caller that swaps runs needs a new key to begin at the first picture.
  const [page, setPage] = useState(0);
  const turnTo = (index: number) => {
    setPage(index);
    onTurn?.(index);
  };
  const pictures = resultPictures(record);
  return (
    <ResultBox aspectRatio={aspectRatio}>
      <Pager page={page} onTurn={turnTo} label={text("result")}>
        {pictures.map(({ url, thumbnail }) => (
          <ViewablePicture key={url} source={url} thumbnail={thumbnail} className={styles.picture}>
            <NetworkImageView
              url={url}
              stretched
              placeholder={thumbnail ? <NetworkImageView url={thumbnail} stretched /> : undefined}
            />
          </ViewablePicture>
        ))}
      </Pager>
      {pictures.length > 1 && (
        <span className={styles.place}>
          {page + 1}/{pictures.length}
        </span>
      )}
    </ResultBox>
  );
}
