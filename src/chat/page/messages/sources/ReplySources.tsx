/*
 * Shows what a text answer rests on, in a form that depends on the number of sources: nothing, a
 * single card, or a box with a count and site icons. A tap on the box's header unfolds the cards.
 * Whether it is unfolded is kept in the row under the key "sources", so the state doesn't hang on
 * this component staying mounted.
 */
import { MessageType } from "../../../../foundation/enumerations";
import { services } from "../../../../foundation/services";
import { useNotifier } from "../../../../foundation/useNotifier";
import { useTexts } from "../../../../l10n/useTexts";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { SiteIcon } from "../../../../ui/pictures/SiteIcon";
import { siteNameOf } from "../../../../ui/pictures/siteNameOf";
import { Icon } from "../../../../ui/theme/Icon";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import { type ReplySource, sourcesOf } from "../../../replySources";
import styles from "./ReplySources.module.css";
import { SourceCard } from "./SourceCard";

/**
 * Limits the icons in the header; the count beside them still covers all sources.
 */
const mostIcons = 5;

/** The pages that an answer rests on: one as a card, several in a box that unfolds. */
export function ReplySources({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  // Sources are read from `qaText` content only; for other types `sourcesOf` gets undefined.
  const given = useNotifier(row, ({ content }) => (content.type === MessageType.qaText ? content.sources : undefined));
  const sources = sourcesOf({ sources: given });
  const isUnfolded = useNotifier(row, (row) => row.isTurned("sources"));
  const [first, second] = sources;
  if (!first) return null;
  if (!second) return <SourceCard source={first} className={styles.single} />;
  const toggle = () => {
    row.turn("sources");
    // `isUnfolded` is still the value of the current render, from before the turn. A folded box
    // therefore reports "1", the state it goes into.
    services.eventTracker.reportEvent("chat_message_source_expanded", { expanded: isUnfolded ? "0" : "1" });
  };
  return (
    <div className={`${styles.box} ${isUnfolded ? styles.unfolded : ""}`}>
      <TapOpacity className={styles.header} aria-expanded={isUnfolded} onTap={toggle}>
        <span className={styles.count}>{text("basedOnSources", { count: sources.length })}</span>
        <SiteIcons sources={sources} />
        <Icon name="v3/line/arrow_up" size={16} className={isUnfolded ? "" : styles.down} />
      </TapOpacity>
      {isUnfolded && (
        <ul className={styles.cards}>
          {sources.map((source) => (
            <li key={source.number}>
              <SourceCard source={source} className={styles.card} />
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}

function SiteIcons({ sources }: { sources: readonly ReplySource[] }) {
  // The set removes repeated sites before the cut, so seven pages from three sites give three
  // icons. A source without an address adds nothing, as `flatMap` drops its empty array.
  const sites = new Set(sources.flatMap(({ address }) => (address ? siteNameOf(address) : [])));
  return (
    <span className={styles.icons}>
      {[...sites].slice(0, mostIcons).map((site) => (
        <span key={site} className={styles.icon}>
          <SiteIcon address={site} size={20} />
        </span>
      ))}
    </span>
  );
}
