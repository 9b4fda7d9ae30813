/*
 * Shows the avatar and name of the bot that is mentioned in the input, and nothing while there is
 * none. The chip keeps no state: its cross sets the mention to undefined, and the input's
 * notification then takes the chip away. It is given the input alone, so it neither knows nor
 * changes the chat's own bot.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { BotAvatar } from "../../../ui/pictures/BotAvatar";
import { Icon } from "../../../ui/theme/Icon";
import type { VeskConversationInputViewModel } from "../../input/VeskConversationInputViewModel";
import styles from "./MentionedBotChip.module.css";

/** Whom the next question goes to in place of the chat's own bot. */
export function MentionedBotChip({ input }: { input: VeskConversationInputViewModel }) {
  const text = useTexts();
  const bot = useNotifier(input, ({ mentionedBot }) => mentionedBot);
  if (!bot) return null;
  return (
    <div className={styles.chip}>
      <Icon name="v3/line/line_at" size={16} />
      <BotAvatar uid={bot.uid} logoUrl={bot.logoUrl} size={24} />
      <span className={styles.name} dir="auto">
        {bot.name}
      </span>
      <SizedAssetIcon
        className={styles.remove}
        name="v3/fill/close_circle_white"
        ariaLabel={text("remove")}
        iconSize={20}
        boxSize={36}
        onTap={() => input.setMentionedBot(undefined)}
      />
    </div>
  );
}
