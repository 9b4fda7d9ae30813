/*
 * Draws one highlight of a video as a card with its title, a button that unfolds its points and a
 * button with its start time. Whether it is unfolded is the card's own state, while seeking and
 * reporting are left to the callbacks of its owner.
 */
import { useState } from "react";
import { highlightPoints } from "../../chat/page/messages/highlightPoints";
import type { VideoHighlight } from "../../data/records/VideoHighlight";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { formatPlayTime } from "./formatPlayTime";
import styles from "./HighlightCard.module.css";

interface HighlightCardProps {
  highlight: VideoHighlight;
  /**
   * Called when the points are unfolded, not when they are folded again.
   */
  onExpand: () => void;
  /** Its time was tapped. */
  onSeek: () => void;
}

/** One of a video's best moments. */
export function HighlightCard({ highlight, onExpand, onSeek }: HighlightCardProps) {
  const text = useTexts();
  const [isExpanded, setExpanded] = useState(false);
  const points = highlightPoints(highlight);
  function toggle() {
    // isExpanded still holds the value from before the tap, so false means that the card is about
    // to open.
    if (!isExpanded) onExpand();
    setExpanded(!isExpanded);
  }
  return (
    <article className={styles.card}>
      <h3 className={styles.title} dir="auto">
        {highlight.title}
      </h3>
      {isExpanded && (
        <ul className={styles.points} dir="auto">
          {points.map((point) => (
            <li key={point}>{point}</li>
          ))}
        </ul>
      )}
      <footer className={styles.footer}>
        <TapOpacity className={styles.more} aria-expanded={isExpanded} onTap={toggle}>
          {text(isExpanded ? "showLess" : "showMore")}
        </TapOpacity>
        <TapOpacity className={styles.time} onTap={onSeek}>
          <Icon name="v3/fill/play" size={16} />
          {formatPlayTime(highlight.start)}
        </TapOpacity>
      </footer>
    </article>
  );
}
