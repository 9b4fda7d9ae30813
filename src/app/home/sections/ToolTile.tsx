/*
 * Draws one tool as an icon with a title and launches it on a tap. The scene says where the tile
 * stands; it picks the event's name and goes on to the launcher along with the link.
 */
import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { Icon } from "../../../ui/theme/Icon";
import { useDarkTheme } from "../../../ui/theme/LightThemeScope";
import type { ToolScene } from "../../launch/ToolLauncher";
import styles from "./ToolTile.module.css";

interface ToolTileProps {
  tool: ToolEntry;
  scene: ToolScene;
}

/** A small tool of the service or of the app. A tap does nothing when the tool has no link or no link type. */
export function ToolTile({ tool, scene }: ToolTileProps) {
  const icon = useDarkTheme() ? tool.iconDark : tool.icon;
  // Used in two cases: when the tool names no icon for the current theme, and when the named one
  // can't be loaded.
  const missing = <Icon name="v3/line/browser_planet" size={24} />;
  function open() {
    const { jumpLink, jumpType } = tool;
    if (!jumpLink || !jumpType) return;
    // Only the explore tab's scene has an event of its own. The home strip and the sheet with all
    // tools share the other, so their taps can't be told apart by its name.
    const event = scene === "discover" ? "new_discover_tools_click" : "new_home_tool_click";
    services.eventTracker.reportEvent(event, { type: jumpLink });
    void services.toolLauncher.launch(scene, jumpLink, jumpType);
  }
  return (
    <TapOpacity className={styles.tile} onTap={open}>
      <span className={styles.icon}>
        {icon ? (
          <NetworkImageView url={icon} width={24} height={24} fit="fill" placeholder={null} errorView={missing} />
        ) : (
          missing
        )}
      </span>
      <span className={styles.title}>{tool.title}</span>
    </TapOpacity>
  );
}
