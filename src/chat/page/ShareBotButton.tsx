/*
 * Offers the share button for the chat's bot and decides at the tap what sharing means. A bot that
 * others can open has its link shared; one that is kept back leads to a dialog, and from there to
 * the bot's editor.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { shareLinkWithWord } from "../../ui/shareLinkWithWord";
import type { ChatViewModel } from "../ChatViewModel";
import { useChat } from "./CurrentChat";
import { editChatBot } from "./editChatBot";
import { ShareBotTip } from "./ShareBotTip";

/** Passes on the link to the chat's bot. */
export function ShareBotButton() {
  const texts = useTexts();
  const chat = useChat();
  // A deleted bot keeps its button in place, but without a tap handler.
  const isDeleted = useNotifier(chat, ({ bot }) => bot?.deleted === true);
  // An unknown bot counts as not openable, so the tip waits until the bot is there.
  const canOthersOpen = useNotifier(chat, ({ bot }) => bot !== undefined && !isKeptBack(bot));
  const button = (
    <SizedAssetIcon
      name="v5/line/share"
      ariaLabel={texts("shareBot")}
      iconSize={24}
      boxSize={44}
      onTap={isDeleted ? undefined : () => shareBot(chat)}
    />
  );
  return canOthersOpen ? <ShareBotTip>{button}</ShareBotTip> : button;
}

async function shareBot(chat: ChatViewModel): Promise<void> {
  // The bot is read at the tap and not taken from the last draw, so permissions changed in between
  // count.
  const { bot } = chat;
  if (!bot) return;
  chat.trackChatEvent("chat_detail_share_click");
  if (isKeptBack(bot)) return offerOtherPermissions(chat);
  const address = new URL("/share/bot", webBaseUrl());
  address.searchParams.set("botId", bot.uid);
  await shareLinkWithWord(address.href);
}

/** Only the user has it. Its link would show nothing to anybody. */
function isKeptBack({ userId, isPublic, accessByLink }: ChatBot): boolean {
  // All three conditions must hold. An undefined isPublic doesn't count as private, and a private
  // bot with accessByLink set can be shared.
  return userId === services.accountManager.userInfo.id && isPublic === false && !accessByLink;
}

async function offerOtherPermissions(chat: ChatViewModel): Promise<void> {
  const isWanted = await showConfirmDialog({
    title: text("shareBot"),
    content: text("shareBotKeptBack"),
    confirmText: text("botChangePermissions"),
    confirmColor: "var(--colorBrandFill)",
  });
  // The editor opens only after a confirmation; otherwise the permissions stay as they are.
  if (isWanted) void editChatBot(chat, { type: "edit-bot", showsPermissions: true });
}
