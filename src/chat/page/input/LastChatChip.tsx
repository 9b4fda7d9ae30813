/*
 * Draws a chip that leads back to the host's lastConversation, and nothing if there is none or
 * while temporary chat is on. A tap is reported before openChat gets the conversation and the
 * bot's json.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { Icon } from "../../../ui/theme/Icon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { openChat } from "../../openChat";
import { QuickChip } from "./QuickChip";

/** Back to the conversation that the user had last. */
export function LastChatChip({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const last = useNotifier(host, ({ lastConversation }) => lastConversation);
  const isTemporary = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  if (!last || isTemporary) return null;
  // The bot can be missing beside a conversation; openChat then gets undefined for it.
  const { conversation, bot } = last;
  const open = () => {
    services.eventTracker.reportEvent("chat_last_chat_click", { bot_id: conversation.botUid });
    return openChat({ conversation, bot: bot?.json });
  };
  return <QuickChip icon={<Icon name="v5/line/time" size={20} />} label={text("lastChat")} onTap={open} />;
}
