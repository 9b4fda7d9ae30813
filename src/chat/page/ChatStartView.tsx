/*
 * Greets the user with the bot's avatar and welcome message. The bot may still be undefined; then,
 * or when its message is empty, the general howCanIHelp text takes its place.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { BotAvatar } from "./BotAvatar";
import styles from "./ChatStartView.module.css";
import { useChat } from "./CurrentChat";

/** A chat in which nothing has been asked yet. */
export function ChatStartView() {
  const text = useTexts();
  const chat = useChat();
  const bot = useNotifier(chat, ({ bot }) => bot);
  return (
    <div className={styles.start}>
      <BotAvatar uid={chat.botUid} logoUrl={bot?.logoUrl} size={56} />
      <p dir="auto">{bot?.welcomeMessage || text("howCanIHelp")}</p>
    </div>
  );
}
