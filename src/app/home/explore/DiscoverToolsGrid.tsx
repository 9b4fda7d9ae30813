/*
 * Lays the tools out in pages that the user can turn, with dots below when there is more than one.
 * The tool whose key equals the landing target's `feature` is wrapped in a tip, which stays until
 * it is tapped or closed. The order of the tools comes from `usePopularTools`; here keys are only
 * compared.
 */
import { useState } from "react";
import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { FeatureTipPopover } from "../../../ui/overlay/FeatureTipPopover";
import { Pager } from "../../../ui/pager/Pager";
import { useHomePage } from "../CurrentHomePage";
import { inGroups } from "../inGroups";
import { HomeSection } from "../sections/HomeSection";
import { ToolTile } from "../sections/ToolTile";
import { usePopularTools } from "../sections/usePopularTools";
import styles from "./DiscoverToolsGrid.module.css";
import { inAppType } from "./inAppType";

const toolsOnPage = 8;

/** All small tools, eight on each page. The one that the user came for stands first and has a tip beside it. */
export function DiscoverToolsGrid() {
  const text = useTexts();
  // Follows the view model, since the landing target may be set after this grid is already on the
  // screen.
  const feature = useNotifier(useHomePage(), ({ landingTarget }) => landingTarget?.feature);
  const [page, setPage] = useState(0);
  // Kept only in this component, so the tip stays away for as long as the grid is mounted.
  const [isTipRead, setTipRead] = useState(false);
  const tools = usePopularTools();
  // Has to stand below the hooks, which must run in the same order at each render. It also means
  // that the first page has a first tool, on which the `shown[0]!` keys rely.
  if (tools.length === 0) return null;
  // With 11 tools there are two pages, of 8 and 3, and two dots. The row count follows the total:
  // 4 tools take one row, 5 take two.
  const pages = inGroups(tools, toolsOnPage);
  // The tip counts as read even if the tool has no link to launch.
  function openFromTip({ jumpLink, jumpType }: ToolEntry) {
    setTipRead(true);
    if (jumpLink && jumpType) void services.toolLauncher.launch("discover", jumpLink, inAppType(jumpType));
  }
  return (
    <HomeSection title={text("tools")}>
      <div className={styles.pager} data-rows={tools.length > 4 ? 2 : 1}>
        <Pager page={page} onTurn={setPage} label={text("tools")}>
          {pages.map((shown) => (
            <ul key={shown[0]!.key ?? shown[0]!.jumpLink} className={styles.tools}>
              {shown.map((tool) => (
                <li key={`${tool.key} ${tool.jumpLink}`}>
                  {feature !== undefined && tool.key === feature ? (
                    <FeatureTipPopover
                      show={!isTipRead}
                      tip={text("startWith", { name: tool.title ?? "" })}
                      onTap={() => openFromTip(tool)}
                      onClose={() => setTipRead(true)}
                    >
                      <ToolTile tool={tool} scene="discover" />
                    </FeatureTipPopover>
                  ) : (
                    <ToolTile tool={tool} scene="discover" />
                  )}
                </li>
              ))}
            </ul>
          ))}
        </Pager>
      </div>
      {pages.length > 1 && (
        <div className={styles.dots} aria-hidden="true">
          {pages.map((shown, index) => (
            <span key={shown[0]!.key ?? shown[0]!.jumpLink} data-current={index === page || undefined} />
          ))}
        </div>
      )}
    </HomeSection>
  );
}
