/*
 * Shows the bot's name as a button and follows changes of it. The tapped element goes to
 * showChatBotMenu together with the chat.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { showChatBotMenu } from "./ChatBotMenu";
import styles from "./ChatTitle.module.css";
import { useChat } from "./CurrentChat";

/** Whom the chat is with. A tap opens the bot's menu. */
export function ChatTitle() {
  const chat = useChat();
  const name = useNotifier(chat, ({ bot }) => bot?.name);
  // With no bot yet, or an empty name, nothing is drawn, and the menu can't be opened from here.
  if (!name) return null;
  return (
    <TapOpacity
      className={styles.title}
      throttle={200}
      aria-haspopup="menu"
      onTap={({ currentTarget }) => showChatBotMenu(currentTarget, chat)}
    >
      <span className={styles.name} dir="auto">
        {name}
      </span>
      <Icon name="v3/fill/arrow_down" size={16} />
    </TapOpacity>
  );
}
