/*
 * Fills the place of a result with a spinner, a status line and the time that has passed. A clock
 * that ticks once a second drives the redraws, and the elapsed seconds are derived from startedAt
 * each time instead of being counted up. Once they exceed the expected time, a line with a link to
 * the feedback appears.
 */
import { useEffect, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { openFeedback } from "../../ui/web/openFeedback";
import { formatElapsedTime, formatExpectedTime } from "./formatTimes";
import styles from "./GenerationCard.module.css";
import { ResultBox } from "./ResultBox";

interface GenerationProgressCardProps {
  aspectRatio?: number | undefined;
  /** In seconds. */
  expectedTime?: number | undefined;
  /** In ms since the epoch. */
  startedAt: number;
}

/** Stands in the place of a result that is on its way. */
export function GenerationProgressCard({ aspectRatio, expectedTime, startedAt }: GenerationProgressCardProps) {
  const text = useTexts();
  // Rounds down to whole seconds, so 3,999 ms after the start give 3. A start that lies ahead of
  // this device's clock counts as 0 and not as a negative time.
  const seconds = Math.max(0, Math.floor((useNow() - startedAt) / 1000));
  return (
    <ResultBox aspectRatio={aspectRatio} hasWords>
      <GeneratingBackdrop />
      <div className={styles.content}>
        <span className={styles.spinner}>
          <Spinner size={48} stroke={4} color="var(--colorMutedText)" />
        </span>
        <p className={styles.title} role="status">
          {expectedTime
            ? text("generatingEstimatedTime", { time: formatExpectedTime(expectedTime) })
            : text("generating")}
        </p>
        {pages.has("/ai_image_history") && <p>{text("generatingInBackground")}</p>}
        <p className={styles.time}>{formatElapsedTime(seconds)}</p>
        {expectedTime !== undefined && seconds > expectedTime && (
          <p>
            {text("takingTooLong")}{" "}
            <TapOpacity className={styles.link} onTap={openFeedback}>
              {text("contactUs")}
            </TapOpacity>
          </p>
        )}
      </div>
    </ResultBox>
  );
}

function useNow(): number {
  // Date.now is passed uncalled, so React calls it for the first value and not at each render.
  const [now, setNow] = useState(Date.now);
  // The empty dependency list keeps one timer while the card is shown, and the cleanup stops it
  // when the card goes away.
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
