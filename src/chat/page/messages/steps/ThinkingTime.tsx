import { useEffect, useState } from "react";
import { createdAtOf } from "../../../../data/records/messageParts";
import { useNotifier } from "../../../../foundation/useNotifier";
import { useTexts } from "../../../../l10n/useTexts";
import { Icon } from "../../../../ui/theme/Icon";
import type { AnswerStepProps } from "./AnswerStep";
import styles from "./ThinkingTime.module.css";

/** From this many seconds on the user is told that it can take a while. */
const long = 10;

/** How long the answer has been thought about. Nothing where nobody has written that down. */
export function ThinkingTime({ row, step }: AnswerStepProps) {
  const text = useTexts();
  const isThinking = useNotifier(row, ({ isWaiting }) => isWaiting);
  const seconds = step.metadata?.thinkingTime ?? -1;
  if (seconds >= 0) return <p className={styles.time}>{text("thoughtFor", { seconds })}</p>;
  return isThinking && row.data && <RunningTime start={createdAtOf(row.data)} />;
}

function RunningTime({ start }: { start: number }) {
  const text = useTexts();
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const clock = setInterval(() => setNow(Date.now()), 300);
    return () => clearInterval(clock);
  }, []);
  const seconds = Math.max(0, Math.trunc((now - start) / 1000));
  return (
    <div>
      <p className={styles.time}>
        {text("thinking")} {seconds}s
      </p>
      {seconds >= long && (
        <p className={styles.note}>
          <Icon name="v3/line/info" size={16} />
          {text("complexIssue")}
        </p>
      )}
    </div>
  );
}
