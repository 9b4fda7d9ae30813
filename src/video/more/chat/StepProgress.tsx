import { useEffect, useState } from "react";
import { useTexts } from "../../../l10n/useTexts";
import { ProgressPercentLabel } from "../../../ui/controls/ProgressPercentLabel";
import { Spinner } from "../../../ui/controls/Spinner";
import type { RunningStep } from "./MakeItMoreChatViewModel";
import styles from "./StepProgress.module.css";

/** How long a picture takes as a rule, in ms. */
const usualTime = 30_000;

/** The service tells no progress of a picture. This one slows down the longer it takes, and never arrives. */
function progressAfter(time: number): number {
  const part = time / usualTime;
  if (part < 0.5) return part * 1.6;
  if (part < 1) return 0.8 + (part - 0.5) * 0.2;
  return 0.9 + 0.09 * (1 - Math.exp(1 - part));
}

export function StepProgress({ step: { queue, startedAt } }: { step: RunningStep }) {
  const text = useTexts();
  const [progress, setProgress] = useState(() => progressAfter(Date.now() - startedAt));
  useEffect(() => {
    const timer = setInterval(() => setProgress(progressAfter(Date.now() - startedAt)), 300);
    return () => clearInterval(timer);
  }, [startedAt]);
  return (
    <div role="status" aria-label={queue ?? text("generating")} className={styles.progress}>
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
