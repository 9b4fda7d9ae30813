/*
 * Draws the bots that a search found as rows, each opening a chat with its bot on a tap. Whether
 * the list is expanded is the component's own state, so it starts collapsed again when the parent
 * mounts it with another key.
 */
import { useState } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { Divider } from "../../ui/controls/Divider";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { BotRow } from "../../ui/pictures/BotRow";
import { Icon } from "../../ui/theme/Icon";
import styles from "./FoundBots.module.css";

/**
 * The button shows only above this number: five bots are all drawn without it, while of six the
 * last is hidden until it is tapped.
 */
const collapsedBots = 5;

interface FoundBotsProps {
  bots: readonly ChatBot[];
  keyword: string;
}

/** Five of them as long as nobody asks for more. */
export function FoundBots({ bots, keyword }: FoundBotsProps) {
  const text = useTexts();
  const [isExpanded, setExpanded] = useState(false);
  return (
    <div className={styles.bots}>
      {(isExpanded ? bots : bots.slice(0, collapsedBots)).map((bot) => (
        <BotRow
          key={bot.uid}
          bot={bot}
          avatarSize={24}
          keyword={keyword}
          onTap={() => services.openChat({ botUid: bot.uid, bot })}
        />
      ))}
      {bots.length > collapsedBots && (
        <TapOpacity className={styles.more} aria-expanded={isExpanded} onTap={() => setExpanded(!isExpanded)}>
          {text(isExpanded ? "showLess" : "showMore")}
          <Icon name={isExpanded ? "v3/line/arrow_up" : "v3/line/arrow_down"} size={10} />
        </TapOpacity>
      )}
      <Divider />
    </div>
  );
}
