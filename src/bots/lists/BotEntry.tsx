/*
 * Draws a bot as a detailed card or a plain row and, where the section offers a swipe, wraps it
 * with the matching actions. Tapping the bot and opening it from the own bot's actions share one
 * handler.
 */
import { memo } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import { BotRow } from "../../ui/pictures/BotRow";
import { BotCard } from "./BotCard";
import type { BotSection } from "./BotSection";
import { FavoriteAction, OwnBotActions } from "./swipeActions";

interface BotEntryProps extends Pick<BotSection, "isDetailed" | "swipe"> {
  bot: ChatBot;
  onOpen: (bot: ChatBot) => unknown;
}

/** A bot in a section, with the buttons that a swipe uncovers. */
export const BotEntry = memo(function BotEntry({ bot, isDetailed, swipe, onOpen }: BotEntryProps) {
  // memo compares the props, not this closure, so redraws are skipped only if the caller passes
  // the same onOpen.
  const onTap = () => onOpen(bot);
  const isOwn = swipe === "own";
  const row = isDetailed ? <BotCard bot={bot} isOwn={isOwn} onTap={onTap} /> : <BotRow bot={bot} onTap={onTap} />;
  // The persona gets no actions, even in a section with a swipe.
  if (!swipe || bot.uid === AppBotUid.persona) return row;
  const actions = isOwn ? <OwnBotActions bot={bot} onOpen={onTap} /> : <FavoriteAction bot={bot} />;
  return (
    <SwipeRevealRow extent={isOwn ? 0.5 : 0.25} actions={actions}>
      {row}
    </SwipeRevealRow>
  );
});
