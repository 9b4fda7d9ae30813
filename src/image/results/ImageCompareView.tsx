/*
 * Shows a generated picture and brings the photo it was made from over it while a button is held,
 * by pointer or by key. One flag, isHeld, drives this: the button's handlers set and clear it, and
 * data-shown hands it to the stylesheet. The original is rendered all the time, so holding changes
 * only an attribute and needn't wait for the photo to mount.
 */
import { type KeyboardEvent, useState } from "react";
import { webAddress } from "../../foundation/requests/webAddresses";
import { ResultBox } from "../../generation/create/ResultBox";
import { GeneratedImageView } from "../../generation/results/GeneratedImageView";
import { useTexts } from "../../l10n/useTexts";
import { LocalImageView } from "../../ui/pictures/LocalImageView";
import { Icon } from "../../ui/theme/Icon";
import styles from "./ImageCompareView.module.css";

interface ImageCompareViewProps {
  /** The photo that the result was made from: a web address, or the path of one of the app's own files. */
  source: string;
  /**
   * When empty, no result is drawn, though the original can still be shown by holding.
   */
  result: string;
  thumbnail?: string | undefined;
  aspectRatio?: number | undefined;
}

/** A changed photo. While it is held, the original slides over it. */
export function ImageCompareView({ source, result, thumbnail, aspectRatio }: ImageCompareViewProps) {
  const text = useTexts();
  const [isHeld, setIsHeld] = useState(false);
  const release = () => setIsHeld(false);
  const holdByKey = ({ key }: KeyboardEvent) => (key === "Enter" || key === " ") && setIsHeld(true);
  return (
    <ResultBox aspectRatio={aspectRatio}>
      <button
        type="button"
        className={styles.touched}
        aria-label={text("holdToSeeOriginal")}
        onPointerDown={({ currentTarget, pointerId, button }) => {
          // Touch reports button 0 as well, so this turns away only the other buttons of a mouse
          // or pen.
          if (button !== 0) return;
          // With the capture, letting go is noticed even after the pointer has left the button.
          // The capture is lost after a pointer is lifted and after it is cancelled, so one
          // handler covers both.
          currentTarget.setPointerCapture(pointerId);
          setIsHeld(true);
        }}
        onLostPointerCapture={release}
        onKeyDown={holdByKey}
        onKeyUp={release}
        onBlur={release}
        onContextMenu={(event) => event.preventDefault()}
      />
      {result && <GeneratedImageView url={result} thumbnail={thumbnail} fit="cover" />}
      <div className={styles.source} data-shown={isHeld || undefined}>
        {webAddress(source) ? (
          <GeneratedImageView url={source} fit="cover" />
        ) : (
          <LocalImageView path={source} className={styles.photo} />
        )}
      </div>
      <span className={styles.divider} data-shown={isHeld || undefined} />
      <span className={styles.badge}>
        <Icon name="v5/line/image_compare" size={20} />
      </span>
    </ResultBox>
  );
}
