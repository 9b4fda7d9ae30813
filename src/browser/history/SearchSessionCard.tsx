/*
 * Draws one search as a tappable card with its title, its last message if there is one, and the
 * time of its last change.
 */
import { memo } from "react";
import { deepEquals } from "../../foundation/deepEquals";
import { RelativeTime } from "../../l10n/RelativeTime";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import styles from "./SearchSessionCard.module.css";
import type { SearchSession } from "./searchSessionsApi";
import cardStyles from "./VisitedPageCard.module.css";

interface SearchSessionCardProps {
  session: SearchSession;
  onTap: () => unknown;
}

/**
 * A refresh can bring equal sessions as new objects, so they are compared by content. `onTap`
 * isn't compared: a new handler alone doesn't draw the card again, and the one from the last
 * drawing stays in use.
 */
export const SearchSessionCard = memo(
  function SearchSessionCard({ session, onTap }: SearchSessionCardProps) {
    // Each field may be missing in a reply. The title then stays blank, and the time is passed on
    // as 0.
    const { title = "", lastMessage, updatedAt = 0 } = session;
    return (
      <TapOpacity className={cardStyles.card} onTap={onTap}>
        <span className={styles.words}>
          <span className={styles.title} dir="auto">
            {title}
          </span>
          {lastMessage && (
            <span className={styles.message} dir="auto">
              {lastMessage}
            </span>
          )}
        </span>
        <span className={`${cardStyles.facts} ${styles.time}`}>
          <RelativeTime timeMs={updatedAt} />
        </span>
      </TapOpacity>
    );
  },
  (before, { session }) => deepEquals(before.session, session),
);
