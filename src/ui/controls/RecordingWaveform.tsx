import styles from "./RecordingWaveform.module.css";
import { useElementSize } from "./useElementSize";
import { waveformLevels } from "./waveformLevels";

interface RecordingWaveformProps {
  /** How loud it is, from 0 to 1. */
  level: number;
  seconds: number;
}

const barRoom = 7;

/** The bars and the time that show that a voice is being recorded. */
export function RecordingWaveform({ level, seconds }: RecordingWaveformProps) {
  const [bars, { width }] = useElementSize<HTMLDivElement>();
  const time = `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`;
  return (
    <div className={styles.waveform}>
      <div ref={bars} className={styles.bars} aria-hidden="true">
        {waveformLevels(Math.floor(width / barRoom), level).map((height, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
          <i key={index} style={{ height: height * 20 + 3 }} />
        ))}
      </div>
      <span className={styles.time} role="timer">
        {time}
      </span>
    </div>
  );
}
