import { SearchAgentViewModel } from "../agent/SearchAgentViewModel";
import { FavoriteComponent } from "../discover/FavoriteComponent";
import { QuickActions } from "../quickActions/QuickActions";
import { PageToolsComponent } from "../summaries/PageToolsComponent";
import { PageTranslation } from "../translation/PageTranslation";
import { YoutubeSummaryViewModel } from "../videos/YoutubeSummaryViewModel";
import type { BrowserPageComponent } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";
import { TabPictureTaker } from "./TabPictureTaker";
import { VisitRecorder } from "./VisitRecorder";

/** The features of the browser's page, a line each. They hear of everything in this order. */
export const pageComponents: readonly ((browser: BrowserViewModel) => BrowserPageComponent)[] = [
  (browser) => new TabPictureTaker(browser),
  (browser) => new VisitRecorder(browser),
  (browser) => new FavoriteComponent(browser),
  (browser) => new PageToolsComponent(browser),
  (browser) => new YoutubeSummaryViewModel(browser),
  (browser) => new PageTranslation(browser),
  (browser) => new QuickActions(browser),
  (browser) => new SearchAgentViewModel(browser),
];
