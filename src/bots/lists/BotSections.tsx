import { type ReactNode, type Ref, useState } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList, type KeyedListHandle } from "../../ui/controls/lists/KeyedList";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { BotEntry } from "./BotEntry";
import type { BotSection } from "./BotSection";
import styles from "./BotSections.module.css";

interface BotSectionsProps {
  sections: readonly BotSection[];
  onOpen: (bot: ChatBot) => unknown;
  /** With several sections, each shows only its first bots until the user asks for more. */
  isShortened?: boolean;
  /** The rows are cards on a darker page. */
  onCards?: boolean;
  footer?: ReactNode;
  ariaLabel: string;
  ref?: Ref<KeyedListHandle> | undefined;
}

interface Row {
  readonly key: string;
  /** Identifies the section within the list. */
  readonly place: string;
  readonly section: BotSection;
  /** A row without a bot is the section's title or, with `isEnd`, the button that shows the rest. */
  readonly bot?: ChatBot;
  readonly isEnd?: boolean;
}

const shownAtFirst = 3;

/** Sections of bots in one scrolling list. Only the rows that can be seen are drawn. */
export function BotSections({ sections, onOpen, isShortened, onCards, footer, ariaLabel, ref }: BotSectionsProps) {
  const text = useTexts();
  const [expanded, setExpanded] = useState<readonly string[]>([]);

  const rows = sections.flatMap((section, index): Row[] => {
    const { title } = section;
    // The service may list a bot twice.
    const bots = [...new Map(section.bots.map((bot) => [bot.uid, bot])).values()];
    const place = `${index} ${title}`;
    const isCut = isShortened && sections.length > 1 && bots.length > shownAtFirst && !expanded.includes(place);
    return [
      ...(title ? [{ key: `${place}/`, place, section }] : []),
      ...(isCut ? bots.slice(0, shownAtFirst) : bots).map((bot) => ({
        key: `${place}/${bot.uid}`,
        place,
        section,
        bot,
      })),
      ...(isCut ? [{ key: `${place}//`, place, section, isEnd: true }] : []),
    ];
  });

  function drawRow({ place, section, bot, isEnd }: Row) {
    const { title, isDetailed, swipe } = section;
    if (bot) return <BotEntry bot={bot} isDetailed={isDetailed} swipe={swipe} onOpen={onOpen} />;
    if (!isEnd) return <h2 className={styles.title}>{title}</h2>;
    return (
      <TapOpacity className={styles.more} onTap={() => setExpanded([...expanded, place])}>
        {text("showMore")}
      </TapOpacity>
    );
  }
  return (
    <KeyedList
      ref={ref}
      items={rows}
      keyOf={({ key }) => key}
      footer={footer}
      ariaLabel={ariaLabel}
      className={`${styles.list} ${onCards ? styles.onCards : ""}`}
    >
      {(row) => <div className={styles.row}>{drawRow(row)}</div>}
    </KeyedList>
  );
}
