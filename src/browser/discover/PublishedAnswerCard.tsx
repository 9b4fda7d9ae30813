/*
 * Draws a published answer as a card to tap, and a shimmering card of the same layout for the time
 * before it is there. An empty `thumbnailUrl` gives a search sign instead of the picture, and an
 * empty `excerpt` leaves out its line.
 */
import { memo } from "react";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { RelativeTime } from "../../l10n/RelativeTime";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./PublishedAnswerCard.module.css";
import type { PublishedAnswer } from "./PublishedAnswers";

interface PublishedAnswerCardProps {
  answer: PublishedAnswer;
  onTap: () => unknown;
}

/**
 * Redraws only for another `answer` object and ignores `onTap`, so a parent may pass a new
 * function each time. The card then keeps the older function, which must therefore still be right
 * for that answer.
 */
export const PublishedAnswerCard = memo(
  function PublishedAnswerCard({ answer, onTap }: PublishedAnswerCardProps) {
    const { title, excerpt, thumbnailUrl, createdAt } = answer;
    return (
      <TapOpacity className={styles.card} onTap={onTap}>
        <span className={styles.picture}>
          {thumbnailUrl ? (
            <img src={mediaAddress(thumbnailUrl)} alt="" loading="lazy" decoding="async" />
          ) : (
            <Icon name="v3/line/search" size={28} />
          )}
        </span>
        <span className={styles.texts}>
          <span className={styles.title} dir="auto">
            {title}
          </span>
          {excerpt && (
            <span className={styles.excerpt} dir="auto">
              {excerpt}
            </span>
          )}
          <span className={styles.time}>
            <RelativeTime timeMs={createdAt} />
          </span>
        </span>
      </TapOpacity>
    );
  },
  (before, { answer }) => before.answer === answer,
);

/** In the place of a card that still loads. */
export function WaitingAnswerCard() {
  // Hidden from screen readers, as it has nothing to say.
  return (
    <div className={styles.card} aria-hidden="true">
      <ShimmerBox width={80} height={80} radius={12} />
      <span className={styles.texts}>
        <ShimmerBox height={14} />
        <ShimmerBox height={14} />
        <ShimmerBox width={144} height={14} />
      </span>
    </div>
  );
}
