/*
 * Draws a bot as a tappable card with its picture, name, description and a line of facts. Among
 * the user's own bots the facts tell who has access, worked out from the bot's flags; elsewhere
 * they name the maker. The persona's card shows only picture and name.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { BotAvatar } from "../../ui/pictures/BotAvatar";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import styles from "./BotCard.module.css";
import { formatChatCount } from "./formatChatCount";

interface BotCardProps {
  bot: ChatBot;
  /** The card is in the list of bots that the user has made. It then tells who may use the bot, not who made it. */
  isOwn: boolean;
  onTap: () => unknown;
}

/** A bot in a list, with its description, its maker and how much it's used. */
export function BotCard({ bot, isOwn, onTap }: BotCardProps) {
  const { uid, name, description, logoUrl, creatorInfo, statisticiansInfo } = bot;
  const text = useTexts();
  // Where this is false, `|| undefined` below leaves the data-alone attribute out instead of
  // writing "false".
  const isPersona = uid === AppBotUid.persona;

  function access(): [IconName, string] {
    // The order decides when several flags are set: a bot with accessByLink true and isPublic
    // false reads anyoneWithALink, not onlyMe.
    if (bot.accessByLink) return ["v3/line/watch", text("anyoneWithALink")];
    // Only an explicit false counts as private. A bot without isPublic goes on to the next check.
    if (bot.isPublic === false) return ["v3/line/lock", text("onlyMe")];
    if (bot.isPublished) return ["v3/line/publish", text("botIsPublished")];
    return ["v3/line/person", ""];
  }
  // `as const` keeps the pair a tuple, so that the icon's type stays a literal and isn't widened
  // to string. A missing maker name becomes an empty string.
  const [icon, label] = isOwn
    ? access()
    : (["v3/line/person", text("botByCreator", { name: creatorInfo?.name ?? "" })] as const);
  // Name and description take their direction from their own text, while the count stays left to
  // right on any page. A missing count shows as 0.
  return (
    <TapOpacity className={styles.card} onTap={onTap}>
      <BotAvatar uid={uid} logoUrl={logoUrl} size={48} />
      <span className={styles.words} data-alone={isPersona || undefined}>
        <span className={styles.name} dir="auto">
          {name}
        </span>
        {!isPersona && (
          <>
            <span className={styles.description} dir="auto">
              {description}
            </span>
            <span className={styles.facts}>
              <Icon name={icon} size={16} />
              <span className={styles.access}>{label}</span>
              <span className={styles.count}>
                <Icon name="v3/line/chat" size={16} />
                <span dir="ltr">{formatChatCount(statisticiansInfo?.chatCount ?? 0)}</span>
              </span>
            </span>
          </>
        )}
      </span>
    </TapOpacity>
  );
}
