import { useEffect, useState } from "react";
import { writingProgress } from "../../../chat/artifacts/writingProgress";
import { useTexts } from "../../../l10n/useTexts";
import { ProgressPercentLabel } from "../../../ui/controls/ProgressPercentLabel";
import { Spinner } from "../../../ui/controls/Spinner";
import type { RunningStep } from "./MakeItMoreChatViewModel";
import styles from "./StepProgress.module.css";

/** How long a picture takes as a rule, in ms. */
const usualTime = 30_000;
/** An estimate, since the service doesn't tell how far a picture is. */
const progressSince = (startedAt: number) => writingProgress(Date.now() - startedAt, usualTime);

export function StepProgress({ step: { queue, startedAt } }: { step: RunningStep }) {
  const text = useTexts();
  const [progress, setProgress] = useState(() => progressSince(startedAt));
  useEffect(() => {
    const timer = setInterval(() => setProgress(progressSince(startedAt)), 250);
    return () => clearInterval(timer);
  }, [startedAt]);
  // A screen reader would say each new number of a "status".
  const role =
    queue === undefined
      ? { role: "progressbar", "aria-label": text("generating"), "aria-valuenow": Math.round(progress * 100) }
      : { role: "status" };
  return (
    <div {...role} className={styles.progress}>
      {queue === undefined ? (
        <ProgressPercentLabel label={text("generating")} progress={progress} color="var(--colorBrand)" />
      ) : (
        <>
          <Spinner size={16} stroke={1.5} color="var(--colorBrand)" />
          <span dir="auto">{queue}</span>
        </>
      )}
    </div>
  );
}
