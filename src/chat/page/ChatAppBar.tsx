import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { shareLink } from "../../platform/shareSheet";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showToast } from "../../ui/overlay/showToast";
import styles from "./ChatAppBar.module.css";
import { ChatTitle } from "./ChatTitle";
import { useChat } from "./CurrentChat";
import { ShareBotTip } from "./ShareBotTip";

export function ChatAppBar() {
  const isImageBot = useNotifier(useChat(), (chat) => chat.isImageBot);
  return isImageBot ? <TopBar title="Artist" /> : <TopBar title={<ChatTitle />} actions={<ChatAppBarActions />} />;
}

function ChatAppBarActions() {
  const text = useTexts();
  const chat = useChat();
  const isPersona = useNotifier(chat, ({ botUid }) => botUid === AppBotUid.persona);
  const startNewChat = () => {
    chat.trackChatEvent("chat_detail_new_chat_click");
    chat.startNewChat();
  };
  return (
    <>
      {isPersona ? (
        <FavoriteButton />
      ) : (
        <ShareBotTip>
          <ShareBotButton />
        </ShareBotTip>
      )}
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

function FavoriteButton() {
  const text = useTexts();
  const chat = useChat();
  const isFavorite = useNotifier(chat, ({ conversation }) => conversation.isFavorite);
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

function ShareBotButton() {
  const text = useTexts();
  const chat = useChat();
  const share = async () => {
    const { bot } = chat;
    if (!bot) return;
    chat.trackChatEvent("chat_detail_share_click");
    if (isKeptBack(bot)) return offerOtherPermissions(bot);
    const address = new URL("/share/bot", webBaseUrl());
    address.searchParams.set("botId", bot.uid);
    if ((await shareLink(address.href)) === "copied") showToast(text("linkCopied"));
  };
  return <SizedAssetIcon name="v5/line/share" ariaLabel={text("shareBot")} iconSize={24} boxSize={44} onTap={share} />;
}

/** Only the user has it. Its link would show nothing to anybody. */
function isKeptBack({ userId, isPublic, accessByLink }: ChatBot): boolean {
  return userId === services.accountManager.userInfo.id && isPublic === false && !accessByLink;
}

async function offerOtherPermissions(bot: ChatBot): Promise<void> {
  const isWanted = await showConfirmDialog({
    title: appText("botPermissions"),
    content: appText("botPrivate"),
    confirmText: appText("botChangePermissions"),
    confirmColor: "var(--colorBrandFill)",
  });
  if (isWanted) void services.openBotEditor({ type: "edit-bot", from: "chat-page", bot });
}
