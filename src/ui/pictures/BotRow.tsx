/*
 * Shows a bot as a tappable row and marks the first place where the keyword occurs in its name.
 * Name and keyword both go through foldCase before they are compared, while the text shown keeps
 * its own case.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { foldCase } from "../../foundation/values/foldCase";
import { TapOpacity } from "../controls/TapOpacity";
import { BotAvatar } from "./BotAvatar";
import styles from "./BotRow.module.css";

interface BotRowProps {
  bot: Pick<ChatBot, "uid" | "name" | "logoUrl">;
  onTap: () => unknown;
  avatarSize?: number;
  /** What was searched for. Its first place in the name is marked. */
  keyword?: string;
}

/** A bot in a list, by picture and name. */
export function BotRow({ bot, onTap, avatarSize = 48, keyword = "" }: BotRowProps) {
  const { uid, logoUrl } = bot;
  // The positions found below count in this normalized form, so the slices must be cut from it and
  // not from bot.name.
  const name = bot.name.normalize();
  const sought = foldCase(keyword);
  // indexOf("") would give 0 and leave an empty mark, so an empty keyword counts as not found.
  const start = sought ? foldCase(name).indexOf(sought) : -1;
  const end = start + sought.length;
  return (
    <TapOpacity className={styles.row} onTap={onTap}>
      <BotAvatar uid={uid} logoUrl={logoUrl} size={avatarSize} />
      <span className={styles.name} dir="auto">
        {start < 0 ? (
          name
        ) : (
          <>
            {name.slice(0, start)}
            <mark>{name.slice(start, end)}</mark>
            {name.slice(end)}
          </>
        )}
      </span>
    </TapOpacity>
  );
}
