/*
 * Shows a selection of the popular tools on the home page and leads to the full list. The strip
 * and the sheet draw on the same hook, so both put the user's landing tool first.
 */
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { Icon } from "../../../ui/theme/Icon";
import { AllToolsSheet } from "./AllToolsSheet";
import { HomeSection } from "./HomeSection";
import styles from "./HomeToolStrip.module.css";
import { ToolTile } from "./ToolTile";
import tileStyles from "./ToolTile.module.css";
import { usePopularTools } from "./usePopularTools";

/** The recommended tools. The last tile opens a sheet with all tools. */
export function HomeToolStrip() {
  const text = useTexts();
  const tools = usePopularTools();
  // Tests the whole list, not the selection. With five tools of which none is recommended, the
  // strip still appears and holds just the tile that opens the sheet.
  if (tools.length === 0) return null;
  // Serves both the heading's "More" and the last tile, so the two open the same sheet.
  const openAll = () => showAppSheet(<AllToolsSheet />, { title: text("quickApps") });
  return (
    <HomeSection title={text("tools")} onMore={openAll}>
      <ul className={styles.tools}>
        {tools
          .filter(({ tag }) => tag?.includes("recommend"))
          .map((tool) => (
            <li key={`${tool.key} ${tool.jumpLink}`} className={styles.tool}>
              <ToolTile tool={tool} scene="home" />
            </li>
          ))}
        <li className={styles.tool}>
          <TapOpacity className={tileStyles.tile} onTap={openAll}>
            <Icon name="v5/fill/tool_more" size={24} />
            <span className={tileStyles.title}>{text("moreFeatures")}</span>
          </TapOpacity>
        </li>
      </ul>
    </HomeSection>
  );
}
