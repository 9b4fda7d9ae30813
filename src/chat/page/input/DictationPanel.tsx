import { useLayoutEffect, useRef } from "react";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { loadingText } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { RecordingWaveform } from "../../../ui/controls/RecordingWaveform";
import type { InputDictation } from "../../input/InputDictation";
import styles from "./DictationPanel.module.css";

/** What is being spoken: the words so far, how loud it is and for how long. Then, why the last words aren't there yet. */
export function DictationPanel({ dictation }: { dictation: InputDictation }) {
  const text = useTexts();
  const words = useNotifier(dictation, ({ words }) => words);
  const isFinishing = useNotifier(dictation, ({ isFinishing }) => isFinishing);
  const network = useNotifier(services.connectionManager.status);
  const level = useNotifier(dictation, ({ level }) => level);
  const seconds = useNotifier(dictation, ({ seconds }) => seconds);
  const lines = useRef<HTMLParagraphElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the newest words are to be seen
  useLayoutEffect(() => {
    if (lines.current) lines.current.scrollTop = lines.current.scrollHeight;
  }, [words]);
  return (
    <div className={styles.panel}>
      {words && (
        <p ref={lines} className={styles.words} dir="auto" aria-live="polite">
          {words}
        </p>
      )}
      {isFinishing ? (
        <p className={styles.wait} role="status">
          {network === "none" ? text("noInternetConnection") : loadingText()}
        </p>
      ) : (
        <RecordingWaveform level={level} seconds={seconds} />
      )}
    </div>
  );
}
