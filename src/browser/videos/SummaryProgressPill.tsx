/*
 * Draws a small pill that follows the summary's pillStatus: a spinner with a percentage, then a
 * success with a button to view it, or a failure with a button to retry. The pill keeps the last
 * visible status in its own state, so that it still has words while it is being hidden. A timer
 * folds it during a long load and hides it some time after a failure. Both buttons end in
 * summary.summarize().
 */
import { useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { Spinner } from "../../ui/controls/Spinner";
import { Icon } from "../../ui/theme/Icon";
import type { BrowserEventReporter } from "../page/BrowserEventReporter";
import styles from "./SummaryProgressPill.module.css";
import { useSummaryProgress } from "./useSummaryProgress";
import type { PillStatus, YoutubeSummaryViewModel } from "./YoutubeSummaryViewModel";

/** After this many ms it takes less room while it loads, and goes after a failure. */
const patience = 5000;
/**
 * Has a text for each status but "hidden", which is why the content gets the last visible status
 * and not the current one.
 */
const labels = { loading: "summarizing", success: "summaryFinished", failure: "summarizeError" } as const;

interface SummaryProgressPillProps {
  summary: YoutubeSummaryViewModel;
  reporter: BrowserEventReporter;
}

/** Says how far a summary is that is written while one watches. */
export function SummaryProgressPill({ summary, reporter }: SummaryProgressPillProps) {
  const status = useNotifier(summary, ({ pillStatus }) => pillStatus);
  // It leaves with what it said last.
  const [shown, setShown] = useState<Exclude<PillStatus, "hidden">>();
  // Set during rendering, so React draws again at once with the new status. The comparison with
  // shown is what ends this; without it the component would render forever.
  if (status !== "hidden" && status !== shown) setShown(status);
  const [isFolded, setFolded] = useState(false);
  useEffect(() => {
    // Each new status starts unfolded, so a pill that was folded while loading has room again for
    // its result and button.
    setFolded(false);
    if (status === "success") reporter.report("browser_youtube_summary_finish_show");
    // A success sets no timer and stays until the model changes its status.
    if (status !== "loading" && status !== "failure") return;
    const timer = setTimeout(() => (status === "loading" ? setFolded(true) : summary.hidePill()), patience);
    // Stops the timer of the former status. Otherwise a load that succeeds after 4 s would still
    // be folded at 5 s.
    return () => clearTimeout(timer);
  }, [status, summary, reporter]);
  // Nothing is drawn until there has been a first visible status. From then on the element stays,
  // and "hidden" merely marks it and makes it inert, so its buttons can't be reached.
  if (!shown) return null;
  const view = () => {
    reporter.report("browser_youtube_summary_finish_click");
    void summary.summarize(); // highlights that have failed are asked for again
  };
  return (
    <div
      className={styles.pill}
      data-folded={isFolded || undefined}
      data-hidden={status === "hidden" || undefined}
      inert={status === "hidden"}
      role="status"
    >
      <PillContent status={shown} isFolded={isFolded} summary={summary} onView={view} />
    </div>
  );
}

interface PillContentProps {
  status: Exclude<PillStatus, "hidden">;
  isFolded: boolean;
  summary: YoutubeSummaryViewModel;
  onView: () => void;
}

function PillContent({ status, isFolded, summary, onView }: PillContentProps) {
  const text = useTexts();
  const { state, hasSubtitles } = useNotifier(summary, ({ state, hasSubtitles }) => ({ state, hasSubtitles }));
  // The second argument depends on whether the video has subtitles. A progress of 0.456 shows as
  // 46%; the number is kept from screen readers, since it changes often inside a live status
  // region.
  const progress = useSummaryProgress(state, hasSubtitles ? 10_000 : 90_000);
  const size = isFolded ? 12 : 24;
  return (
    <>
      {status === "loading" ? (
        <Spinner size={size} stroke={isFolded ? 1.5 : 2} />
      ) : (
        <Icon name={status === "success" ? "v3/line/check" : "v3/line/info"} size={size} />
      )}
      <span className={styles.label}>{text(labels[status])}</span>
      {status === "loading" && (
        <span className={styles.percent} aria-hidden="true">{`${Math.round(progress * 100)}%`}</span>
      )}
      {status === "success" && <AppPillButton size="small" label={text("view")} onTap={onView} />}
      {status === "failure" && (
        <AppPillButton size="small" type="secondary" label={text("retry")} onTap={() => summary.summarize()} />
      )}
    </>
  );
}
