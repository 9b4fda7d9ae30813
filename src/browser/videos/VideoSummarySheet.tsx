/*
 * Draws the sheet with a video's summary and highlights, placed by the lower edge of the player.
 * The model supplies the state and does the work, while the sheet keeps just the selected tab.
 * Each tab turns the same task state into loading, content or a failure, and a retry from either
 * one calls summarize on the model. Taps on a highlight's time go back to the model as a seek.
 */
import { type CSSProperties, useState } from "react";
import { logInfo } from "../../foundation/log/logger";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { ProgressPercentLabel } from "../../ui/controls/ProgressPercentLabel";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TabBar } from "../../ui/controls/TabBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { useBackHandler } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import type { BrowserEventReporter } from "../page/BrowserEventReporter";
import { HighlightCard } from "./HighlightCard";
import { hasSummaryContent, type SummaryTaskState } from "./SummaryTaskState";
import { useSummaryProgress } from "./useSummaryProgress";
import styles from "./VideoSummarySheet.module.css";
import type { YoutubeSummaryViewModel } from "./YoutubeSummaryViewModel";

/**
 * Used as text keys, as the reported tab names and for the order on screen. "summary" has to stay
 * first, since index 0 selects its content.
 */
const tabs = ["summary", "highlights"] as const;

interface VideoSummarySheetProps {
  summary: YoutubeSummaryViewModel;
  reporter: BrowserEventReporter;
}

/** A video's summary and highlights below the player, which one can go on watching. */
export function VideoSummarySheet({ summary, reporter }: VideoSummarySheetProps) {
  const text = useTexts();
  const { state, playerBottom } = useNotifier(summary, ({ state, playerBottom }) => ({ state, playerBottom }));
  const [selected, setSelected] = useState(0);
  useBackHandler(() => {
    summary.closeSheet();
    return true;
  });
  // Reports taps on the tabs. The tab that is selected at the start doesn't pass through here.
  function select(index: number) {
    reporter.report("browser_youtube_summary_show", { tab: tabs[index]! });
    setSelected(index);
  }
  const retry = () => {
    logInfo("YoutubeSummary", `onTap retry ${tabs[selected]}`);
    void summary.summarize();
  };
  // Switching tabs changes the component type, so React mounts the content afresh and unfolded
  // highlight cards are folded on return.
  const Content = selected === 0 ? SummaryTab : HighlightsTab;
  // Until the player's lower edge is known the sheet is given 50%; an edge of 240 becomes "240px".
  // The button at the bottom is marked as waiting unless the task has succeeded, but its tap
  // reaches the model either way.
  return (
    <section
      className={styles.sheet}
      style={{ "--playerBottom": playerBottom === undefined ? "50%" : `${playerBottom}px` } as CSSProperties}
      aria-label={text("youtubeSummary")}
    >
      <header className={styles.header}>
        <TabBar labels={tabs.map((tab) => text(tab))} selected={selected} onSelect={select} />
        <SizedAssetIcon
          name="v3/line/close"
          ariaLabel={text("commonClose")}
          iconSize={20}
          boxSize={44}
          onTap={() => summary.closeSheet()}
        />
      </header>
      <div className={styles.content} role="tabpanel" aria-label={text(tabs[selected]!)}>
        <Content state={state} summary={summary} reporter={reporter} onRetry={retry} />
      </div>
      <TapOpacity
        className={styles.continue}
        data-waiting={state.kind !== "succeeded" || undefined}
        onTap={() => summary.continueInChat()}
      >
        {text("continueInChat")}
      </TapOpacity>
    </section>
  );
}

/**
 * Both tabs take the same props, so that the sheet can render either one through Content.
 */
interface TabProps extends VideoSummarySheetProps {
  state: SummaryTaskState;
  onRetry: () => void;
}

function SummaryTab({ state, onRetry }: TabProps) {
  const text = useTexts();
  // Loading gives way as soon as there is some text, and the summary then grows on screen while it
  // is generated.
  if (state.kind === "generating" && !hasSummaryContent(state)) return <Loading state={state} />;
  // If the summary was finished and just the highlights failed, its text stands here without an
  // error; the other tab reports the failure. A summary that broke off midway shows what there is,
  // followed by the retry.
  const isBroken = state.kind === "failed" && !state.summaryFinished;
  const words = state.kind === "idle" ? "" : state.text;
  return (
    <>
      {words && (
        <p className={styles.summary} dir="auto">
          {words}
        </p>
      )}
      {isBroken && <Failure message={text("summaryError")} onRetry={onRetry} />}
    </>
  );
}

function HighlightsTab({ state, summary, reporter, onRetry }: TabProps) {
  const text = useTexts();
  // Highlights come with a succeeded state, so this tab keeps loading even when the summary can
  // already be read.
  if (state.kind === "generating") return <Loading state={state} />;
  if (state.kind === "failed") return <Failure message={text("highlightsError")} onRetry={onRetry} />;
  // A finished task without highlights has nothing to ask for again, so this message gets no
  // onRetry and can't be tapped.
  if (state.kind === "idle" || state.highlights.length === 0) return <Failure message={text("noHighlights")} />;
  return state.highlights.map((highlight, index) => (
    <HighlightCard
      // biome-ignore lint/suspicious/noArrayIndexKey: they never change
      key={index}
      highlight={highlight}
      onExpand={() => reporter.report("browser_youtube_summary_highlights_show_more_click")}
      onSeek={() => summary.seek(highlight.start)}
    />
  ));
}

function Loading({ state }: { state: SummaryTaskState }) {
  const text = useTexts();
  // Uses a fixed number, unlike the pill, whose number depends on the subtitles, so the two
  // percentages may differ for the same task.
  const progress = useSummaryProgress(state, 40_000);
  return (
    <div className={styles.middle}>
      <ProgressPercentLabel label={text("commonLoading")} progress={progress} />
    </div>
  );
}

/** The whole of it asks again. */
function Failure({ message, onRetry }: { message: string; onRetry?: () => void }) {
  const content = (
    <>
      <Icon name="v3/line/warning" size={24} />
      {message}
    </>
  );
  // Without a retry it is a plain paragraph, so nothing looks like a button that does nothing.
  if (!onRetry) return <p className={styles.middle}>{content}</p>;
  return (
    <TapOpacity className={styles.middle} onTap={onRetry}>
      {content}
    </TapOpacity>
  );
}
