/*
 * Lists all the popular tools, without the home strip's filter, and launches them under the scene
 * "allTools".
 */
import styles from "./AllToolsSheet.module.css";
import { ToolTile } from "./ToolTile";
import { usePopularTools } from "./usePopularTools";

export function AllToolsSheet() {
  return (
    <ul className={styles.tools}>
      {usePopularTools().map((tool) => (
        <li key={`${tool.key} ${tool.jumpLink}`}>
          <ToolTile tool={tool} scene="allTools" />
        </li>
      ))}
    </ul>
  );
}
