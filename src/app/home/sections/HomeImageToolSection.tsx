/*
 * Follows the configuration of the picture tools and shows its templates in a row under a heading.
 * The templates are tapped in the row itself; this code only handles "More", which switches tabs
 * on the current home page.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { ImageTemplateRow } from "../../../image/tools/templates/ImageTemplateRow";
import { imageTemplatesOf } from "../../../image/tools/templates/imageTemplatesOf";
import { useTexts } from "../../../l10n/useTexts";
import { useHomePage } from "../CurrentHomePage";
import { HomeSection } from "./HomeSection";

/** Templates for pictures. "More" opens the image tab, which has everything for pictures. */
export function HomeImageToolSection() {
  const text = useTexts();
  const home = useHomePage();
  const templates = imageTemplatesOf(useNotifier(services.appContentConfigManager.imageToolHomePageConfig));
  // Returns only after the hooks above, which React needs to run in the same order on each render.
  if (templates.length === 0) return null;
  return (
    <HomeSection title={text("imageTemplates")} onMore={() => home.switchHomeTab("image")}>
      <ImageTemplateRow templates={templates} />
    </HomeSection>
  );
}
