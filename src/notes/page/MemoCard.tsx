/*
 * Draws one note of the list: title and summary, a picture if there is one, and below them the
 * kind and the time. It is redrawn from outside only when it gets another note object, which
 * spares the other cards when a single note changes.
 */
import { memo } from "react";
import type { MemoEntity } from "../../data/tables/coreTables";
import { usePresent } from "../../l10n/usePresent";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { Icon } from "../../ui/theme/Icon";
import { formatMemoTime } from "../formatMemoTime";
import { noteKind } from "../noteKind";
import styles from "./MemoCard.module.css";

interface MemoCardProps {
  note: MemoEntity;
  /**
   * Left out of the comparison at the end, so a new function alone doesn't redraw the card, and
   * the one from its last drawing stays in use.
   */
  onTap: () => unknown;
}

/** A note in the list. */
export const MemoCard = memo(
  function MemoCard({ note: { description, updatedAt }, onTap }: MemoCardProps) {
    const text = useTexts();
    // Given as a function, since the result depends on the present as well as on the note: what
    // reads as a time of day today is a weekday tomorrow.
    const time = usePresent(() => formatMemoTime(updatedAt));
    // The title comes from the description and not from the note's own title. If it is blank, the
    // text for untitled notes stands in.
    const { title, summary, bannerImgUrl } = description;
    // The label can be empty, and then the icon stands alone before the time.
    const { icon, label } = noteKind(description, text);
    return (
      <TapOpacity className={styles.card} onTap={onTap}>
        <span className={styles.content}>
          <span className={styles.words}>
            <span className={styles.title} dir="auto">
              {title.trim() || text("untitled")}
            </span>
            <span className={styles.summary} dir="auto">
              {summary.trim()}
            </span>
          </span>
          {bannerImgUrl && (
            <NetworkImageView url={bannerImgUrl} width={100} height={100} fit="cover" className={styles.banner!} />
          )}
        </span>
        <span className={styles.facts}>
          <Icon name={icon} size={16} />
          <span className={styles.kind}>{label}</span>
          {time}
        </span>
      </TapOpacity>
    );
  },
  (before, { note }) => before.note === note,
);
