import type { BrowserPageComponent } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";
import { TabPictureTaker } from "./TabPictureTaker";
import { VisitRecorder } from "./VisitRecorder";

/** The features of the browser's page, a line each. They hear of everything in this order. */
export const pageComponents: readonly ((browser: BrowserViewModel) => BrowserPageComponent)[] = [
  (browser) => new TabPictureTaker(browser),
  (browser) => new VisitRecorder(browser),
];
