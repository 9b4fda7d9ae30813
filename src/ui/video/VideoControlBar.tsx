/*
 * Draws a button, a slider and optional times for a video element that the parent owns. Taps and
 * drags act on that element directly, and its events bring the new position back through
 * `usePosition`.
 */
import type { RefObject } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../controls/SizedAssetIcon";
import { Slider } from "../controls/Slider";
import { timeLabel } from "./timeLabel";
import { togglePlaying, usePosition } from "./usePlayback";
import styles from "./VideoControlBar.module.css";

interface VideoControlBarProps {
  film: RefObject<HTMLVideoElement | null>;
  isPlaying: boolean;
  /** Says in numbers, too, where the video stands and how long it is. */
  showsTimes?: boolean;
}

/** Pauses, goes on and seeks, along the lower edge of a video. */
export function VideoControlBar({ film, isPlaying, showsTimes = false }: VideoControlBarProps) {
  const text = useTexts();
  // The duration is 0 before the first look and NaN until the video knows its length, hence the
  // fallbacks to 1 and 0 below.
  const [position, duration] = usePosition(film, isPlaying);
  return (
    <div className={styles.bar}>
      <SizedAssetIcon
        name={isPlaying ? "v5/fill/pause_circle" : "v5/fill/play_circle"}
        ariaLabel={text(isPlaying ? "videoPause" : "videoPlay")}
        iconSize={24}
        boxSize={44}
        onTap={() => togglePlaying(film.current!)}
      />
      {showsTimes && <time>{timeLabel(position * 1000)}</time>}
      <Slider
        value={position}
        max={duration || 1}
        ariaLabel={text("videoPosition")}
        onChange={(seconds) => {
          // Rounded up to whole ms: 1.2341 becomes 1.235, so rounding doesn't put the video before
          // the chosen place.
          film.current!.currentTime = Math.ceil(seconds * 1000) / 1000;
        }}
      />
      {showsTimes && <time>{timeLabel((duration || 0) * 1000)}</time>}
    </div>
  );
}
