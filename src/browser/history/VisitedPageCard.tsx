/*
 * Draws one visited page as a tappable card with its icon, its title, its site and the time of the
 * visit.
 */
import { memo } from "react";
import type { VisitHistoryEntity } from "../../data/tables/coreTables";
import { RelativeTime } from "../../l10n/RelativeTime";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { SiteIcon } from "../../ui/pictures/SiteIcon";
import { siteNameOf } from "../../ui/pictures/siteNameOf";
import styles from "./VisitedPageCard.module.css";

interface VisitedPageCardProps {
  visit: VisitHistoryEntity;
  onTap: () => unknown;
}

/**
 * A card counts as unchanged while address and visit time are the same. The title and `onTap`
 * aren't compared, so a change in them alone doesn't draw it again.
 */
export const VisitedPageCard = memo(
  function VisitedPageCard({ visit: { url, title, timeStampMs }, onTap }: VisitedPageCardProps) {
    // Stands below the title, and also takes its place when the title is missing or empty.
    const site = siteNameOf(url);
    return (
      <TapOpacity className={styles.card} onTap={onTap}>
        <span className={styles.name}>
          <SiteIcon address={url} size={20} />
          <span className={styles.title} dir="auto">
            {title || site}
          </span>
        </span>
        <span className={styles.facts}>
          <bdi className={styles.site}>{site}</bdi>
          <RelativeTime timeMs={timeStampMs} />
        </span>
      </TapOpacity>
    );
  },
  (before, { visit }) => before.visit.url === visit.url && before.visit.timeStampMs === visit.timeStampMs,
);
