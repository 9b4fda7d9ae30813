/*
 * Lays out one tappable proposal: a picture, one or two lines of text and an arrow.
 */
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { SiteIcon } from "../../ui/pictures/SiteIcon";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import styles from "./SuggestionRow.module.css";

interface SuggestionRowProps {
  /**
   * Drawn only without a `site`; with neither of them the row starts with its text.
   */
  icon?: IconName;
  /** The address whose icon stands there in its place. */
  site?: string;
  title: string;
  /**
   * Also changes the title's style, and runs left to right even among right-to-left texts, as
   * addresses do.
   */
  description?: string;
  /**
   * May return a promise, as `openClipboard` does.
   */
  onTap: () => unknown;
}

export function SuggestionRow({ icon, site, title, description, onTap }: SuggestionRowProps) {
  return (
    <TapOpacity className={styles.row} onTap={onTap}>
      {site ? <SiteIcon address={site} size={20} /> : icon && <Icon name={icon} size={20} className={styles.icon} />}
      <span className={styles.texts}>
        <span className={description ? styles.line : styles.title} dir="auto">
          {title}
        </span>
        {description && (
          <bdi className={styles.description} dir="ltr">
            {description}
          </bdi>
        )}
      </span>
      <Icon name="v3/line/search_history_item_arrow" size={20} className={styles.icon} />
    </TapOpacity>
  );
}
