/*
 * Fills a chat without messages with one of five views, chosen from the state of the chat that
 * `useChat` supplies. The order of the checks matters: a temporary persona chat gets its note, the
 * persona its greeting without waiting for a load, and other bots a placeholder, their greeting or
 * a failure view. Retrying calls `refreshChatBot`, and what that changes in the chat comes back
 * through the watched fields.
 */
import { AppBotUid } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { isOnline } from "../../../platform/connectivity";
import { FailureView } from "../../../ui/controls/FailureView";
import { BotAvatar } from "../../../ui/pictures/BotAvatar";
import { CreateBotEntryCard } from "../../CreateBotEntryCard";
import { useChat } from "../CurrentChat";
import { BotGreeting } from "./BotGreeting";
import styles from "./ChatStartView.module.css";
import { GreetingPlaceholder } from "./GreetingPlaceholder";
import { PersonaGreeting } from "./PersonaGreeting";
import { TemporaryChatNote } from "./TemporaryChatNote";

interface ChatStartViewProps {
  /** How much of it the input bar covers. */
  inputHeight: number;
}

/** A chat in which nothing has been asked yet: its bot introduces itself. */
export function ChatStartView({ inputHeight }: ChatStartViewProps) {
  const text = useTexts();
  const chat = useChat();
  const bot = useNotifier(chat, ({ bot }) => bot);
  const isPersona = useNotifier(chat, ({ botUid }) => botUid === AppBotUid.persona);
  const isTemporary = useNotifier(chat, ({ conversation }) => conversation.isIncognito);
  // Either load keeps the placeholder up, even when the bot is already known; the avatar then
  // shows above it and the placeholder leaves out its own.
  const isLoading = useNotifier(chat, ({ isBotLoading, isSampleLoading }) => isBotLoading || isSampleLoading);
  // An undefined bot doesn't count as someone else's, so the card for creating a bot stays away as
  // long as there is no bot to compare.
  const isOthers = !isPersona && bot !== undefined && bot.userId !== services.accountManager.userInfo.id;
  // Padding as high as the input bar lets the last content scroll clear of it; the scroll padding
  // does the same when something is scrolled into view, for example by focus.
  return (
    <div className={styles.start} style={{ paddingBlockEnd: inputHeight, scrollPaddingBlockEnd: inputHeight }}>
      {isPersona && isTemporary ? (
        <TemporaryChatNote />
      ) : (
        <div className={styles.introduction}>
          {bot && (
            <div className={styles.avatar}>
              <BotAvatar uid={bot.uid} logoUrl={bot.logoUrl} size={80} />
            </div>
          )}
          {isPersona ? (
            <PersonaGreeting />
          ) : isLoading ? (
            <GreetingPlaceholder hasAvatar={!!bot} />
          ) : bot ? (
            <BotGreeting bot={bot} />
          ) : (
            <FailureView
              text={text(isOnline() ? "botUnavailable" : "networkErrorCheckConnection")}
              onRetry={() => chat.refreshChatBot()}
            />
          )}
        </div>
      )}
      {isOthers && <CreateBotEntryCard from="chatPage" />}
    </div>
  );
}
