import type { BrowserViewModel } from "../page/BrowserViewModel";
import { PageTranslation } from "./PageTranslation";

/** The translation of a browser's page. */
export function translationOf({ components }: BrowserViewModel): PageTranslation {
  return components.find((component) => component instanceof PageTranslation)!;
}
