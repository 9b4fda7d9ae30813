/*
 * Lists the highlights of a video summary under a heading with one toggle. The titles are there
 * from the start, and the toggle shows or hides the points of all highlights together. Whether
 * they are open is kept by the row and not by this component: a tap calls row.turn, and the
 * subscription to isTurned draws the list again.
 */
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { highlightPoints } from "./highlightPoints";
import styles from "./VideoHighlights.module.css";

/**
 * The name under which the row keeps the open state. isTurned and turn must get the same one.
 */
const part = "highlights";

/** A video's best moments, below its summary. At first only their names. */
export function VideoHighlights({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  // Content of another type and an answer without highlights both give an empty list, so the one
  // check of the length covers them.
  const highlights = useNotifier(
    row,
    ({ content }) => (content.type === MessageType.qaText && content.highlights) || [],
  );
  const isExpanded = useNotifier(row, (message) => message.isTurned(part));
  if (highlights.length === 0) return null;
  // A highlight's start is its key, so it must be unique within the message, as must a point's
  // words within its highlight.
  return (
    <section className={styles.highlights}>
      <header className={styles.header}>
        <h3 className={styles.heading}>{text("highlightsHeading")}</h3>
        <TapOpacity className={styles.toggle} aria-expanded={isExpanded} throttle={200} onTap={() => row.turn(part)}>
          {text(isExpanded ? "fold" : "expand")}
          <Icon name="v3/line/arrow_up_with_no_padding" size={14} className={isExpanded ? "" : styles.down} />
        </TapOpacity>
      </header>
      <ul className={styles.list}>
        {highlights.map((highlight) => (
          <li key={highlight.start} dir="auto">
            <p className={styles.title}>
              <Icon name="v3/fill/light_bubble" size={20} />
              {highlight.title}
            </p>
            {isExpanded && (
              <ul className={styles.points}>
                {highlightPoints(highlight).map((point) => (
                  <li key={point}>
                    <Icon name="v3/fill/dot" size={14} />
                    {point}
                  </li>
                ))}
              </ul>
            )}
          </li>
        ))}
      </ul>
    </section>
  );
}
