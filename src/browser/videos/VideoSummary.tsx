/*
 * Places the progress pill and, while the model says it is open, the summary sheet on the
 * browser's page, both fed by the same summary model.
 */
import { useNotifier } from "../../foundation/useNotifier";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { SummaryProgressPill } from "./SummaryProgressPill";
import { VideoSummarySheet } from "./VideoSummarySheet";
import { videoSummariesOf } from "./videoSummaryOf";

/** What there is to see of a video's summary on the browser's page. */
export function VideoSummary({ browser }: { browser: BrowserViewModel }) {
  const summary = videoSummariesOf(browser);
  // A closed sheet is unmounted, so it opens on its first tab again.
  const isSheetOpen = useNotifier(summary, (model) => model.isSheetOpen);
  return (
    <>
      <SummaryProgressPill summary={summary} reporter={browser.reporter} />
      {isSheetOpen && <VideoSummarySheet summary={summary} reporter={browser.reporter} />}
    </>
  );
}
