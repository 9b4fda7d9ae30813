import type { BrowserViewModel } from "../page/BrowserViewModel";
import { youtubeVideoId } from "./videoAddresses";
import { YoutubeSummaryViewModel } from "./YoutubeSummaryViewModel";

/** What summarises the videos on a browser's page. */
export function videoSummariesOf({ components }: BrowserViewModel): YoutubeSummaryViewModel {
  return components.find((component) => component instanceof YoutubeSummaryViewModel)!;
}

/** As `videoSummariesOf`, but undefined while the page shows no video. */
export function videoSummaryOf(browser: BrowserViewModel): YoutubeSummaryViewModel | undefined {
  return youtubeVideoId(browser.address) ? videoSummariesOf(browser) : undefined;
}
