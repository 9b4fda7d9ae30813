/*
 * Draws the bar above a chat. For the image bot it is a bare title; other bots get ChatTitle and
 * two actions. The first action depends on the bot: the persona's conversation can be marked as
 * favourite, while another bot can be shared. The second starts a new chat. All parts take the
 * chat from useChat and follow it through useNotifier.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import styles from "./ChatAppBar.module.css";
import { ChatTitle } from "./ChatTitle";
import { useChat } from "./CurrentChat";
import { ShareBotButton } from "./ShareBotButton";

export function ChatAppBar() {
  const isImageBot = useNotifier(useChat(), (chat) => chat.isImageBot);
  return isImageBot ? <TopBar title="Artist" /> : <TopBar title={<ChatTitle />} actions={<ChatAppBarActions />} />;
}

function ChatAppBarActions() {
  const text = useTexts();
  const chat = useChat();
  const isPersona = useNotifier(chat, ({ botUid }) => botUid === AppBotUid.persona);
  // The tap is reported before startNewChat changes anything in the chat.
  const startNewChat = () => {
    chat.trackChatEvent("chat_detail_new_chat_click");
    chat.startNewChat();
  };
  return (
    <>
      {isPersona ? <FavoriteButton /> : <ShareBotButton />}
      <SizedAssetIcon
        name="v5/line/new_chat"
        ariaLabel={text("newChat")}
        iconSize={24}
        boxSize={44}
        onTap={startNewChat}
      />
    </>
  );
}

/**
 * The icon, its colour and its label all follow the conversation's isFavorite, so a tap shows only
 * once the chat has changed.
 */
function FavoriteButton() {
  const text = useTexts();
  const chat = useChat();
  const isFavorite = useNotifier(chat, ({ conversation }) => conversation.isFavorite);
  // When this is false the icon stays in the bar but gets no tap handler, whereas the bot menu
  // leaves its entry out.
  const canBeFavorite = useNotifier(chat, ({ canBeFavorite }) => canBeFavorite);
  return (
    <SizedAssetIcon
      className={isFavorite ? styles.favorite : ""}
      name={isFavorite ? "v5/fill/added_favorite" : "v5/line/favorite"}
      ariaLabel={text(isFavorite ? "unfavorite" : "favorite")}
      iconSize={24}
      boxSize={44}
      onTap={canBeFavorite ? () => chat.toggleFavorite() : undefined}
    />
  );
}
