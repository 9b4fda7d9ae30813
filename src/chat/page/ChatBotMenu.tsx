/*
 * Builds the menu under the chat's title and opens it as a popover. The entries are put together
 * anew on each render from the state of the chat and one stored setting, so labels, icons and
 * colours follow a change while the menu is open. Favourites and bot details appear only under
 * conditions; history and automatic reading are always there, so the menu is never empty.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Menu, type MenuItem } from "../../ui/overlay/Menu";
import { showPopover } from "../../ui/overlay/showPopover";
import type { ChatViewModel } from "../ChatViewModel";
import { openConversationHistory } from "../openConversationHistory";
import { editChatBot } from "./editChatBot";

/** Opens the menu of the chat's bot below its title. */
export function showChatBotMenu(title: Element, chat: ChatViewModel): void {
  // belowTheBar is declared further down, which works because it is read only when the menu opens,
  // after the module has run.
  void showPopover(title, <ChatBotMenu chat={chat} />, { tag: "HistoryAttachMenuTag", placing: belowTheBar });
}

const belowTheBar = { shift: [12, 0] } as const;

/**
 * Colours both favourite entries while they are switched on.
 */
const star = "var(--colorPair_FFAB00_B07807)";

/** What one can do with the bot and with the conversation. The persona needs no star: it always comes first. */
function ChatBotMenu({ chat }: { chat: ChatViewModel }) {
  const text = useTexts();
  const isPersona = useNotifier(chat, ({ botUid }) => botUid === AppBotUid.persona);
  const bot = useNotifier(chat, (chat) => chat.bot);
  // Counts as no favourite until the bot is known.
  const isFavoriteBot = useNotifier(chat, ({ bot }) => bot?.userAction?.actionPinned ?? false);
  const isFavoriteChat = useNotifier(chat, ({ conversation }) => conversation.isFavorite);
  const canBeFavorite = useNotifier(chat, (chat) => chat.canBeFavorite);
  const readsAnswers = useSetting("autoReadMessage");
  const entries: MenuItem[] = [];
  if (!isPersona) {
    entries.push({
      label: text("favoriteBot"),
      icon: isFavoriteBot ? "v3/fill/bot_menu_favorited" : "v3/line/bot_menu_favorite",
      iconColor: isFavoriteBot ? star : undefined,
      // Sets the opposite of what the menu shows at that moment, while the conversation's entry
      // leaves the switching to the chat.
      onTap: () => chat.setChatBotFavorite(!isFavoriteBot),
    });
  }
  if (canBeFavorite) {
    entries.push({
      label: text("favoriteChat"),
      icon: isFavoriteChat ? "v3/fill/added_favorite" : "v3/line/favorite",
      iconColor: isFavoriteChat ? star : undefined,
      onTap: () => chat.toggleFavorite(),
    });
  }
  entries.push({ label: text("history"), icon: "v3/line/history", onTap: () => openConversationHistory(chat) });
  // Without the check for undefined, a bot without a userId would pass as the user's own if the
  // account had no id either.
  const isOwn = isPersona || (bot?.userId !== undefined && bot.userId === services.accountManager.userInfo.id);
  // The persona counts as own even before its bot is loaded, but there is no entry to edit it
  // until then.
  if (bot) {
    entries.push({
      label: text(isOwn ? "editBot" : "botDetails"),
      icon: isOwn ? "v3/line/bot_edit" : "v3/line/tips",
      onTap: () => editChatBot(chat, { type: isOwn ? "edit-bot" : "bot-detail" }),
    });
  }
  const toggleReading = () => {
    // Reports the state after the tap: "off" if answers are being read aloud now.
    services.eventTracker.reportEvent("chat_menu_auto_read_click", { status: readsAnswers ? "off" : "on" });
    void writeSetting("autoReadMessage", !readsAnswers);
  };
  entries.push({
    label: text("autoReading"),
    icon: readsAnswers ? "v3/fill/read_aloud_solid" : "v3/line/message_read_aloud",
    iconColor: readsAnswers ? "var(--colorBrand)" : undefined,
    onTap: toggleReading,
  });
  // Puts a line before every entry but the first: a, b, c become a, line, b, line, c.
  return <Menu items={entries.flatMap((entry, index) => (index ? ["line", entry] : [entry]))} card />;
}
