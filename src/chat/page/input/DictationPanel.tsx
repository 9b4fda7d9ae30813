import { useLayoutEffect, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { RecordingWaveform } from "../../../ui/controls/RecordingWaveform";
import type { InputDictation } from "../../input/InputDictation";
import styles from "./DictationPanel.module.css";

/** What is being spoken: the words so far, how loud it is and for how long. */
export function DictationPanel({ dictation }: { dictation: InputDictation }) {
  const words = useNotifier(dictation, ({ words }) => words);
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
      <RecordingWaveform level={level} seconds={seconds} />
    </div>
  );
}
