/*
 * Offers other bots for the last question, one by one or all at once. It shows only if the newest
 * answer has no error, the question was plain text and the chat's bot allows comparing. The bots
 * come from userBotsManager, which is asked to load them once such an answer is there; until then
 * the card is a placeholder.
 */
import { useEffect } from "react";
import { MessageType } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { BotAvatar } from "../../../ui/pictures/BotAvatar";
import { Icon } from "../../../ui/theme/Icon";
import { addressedBot } from "../../addressedBot";
import type { ChatViewModel } from "../../ChatViewModel";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { askBotAgain, compareWithAllBots } from "../../replies/askOnceMore";
import { offeredBots } from "../../replies/compare/offeredBots";
import { reportShown } from "../messages/reportShown";
import styles from "./CompareAnswersCard.module.css";

interface CompareAnswersCardProps {
  /** The newest answer. */
  row: MessageItemViewModel;
  chat: ChatViewModel;
}

/** Offers to have other bots answer the same question. */
export function CompareAnswersCard({ row, chat }: CompareAnswersCardProps) {
  const text = useTexts();
  const bots = useNotifier(services.userBotsManager.compareBots);
  // The value isn't used. Listening to it draws the card again when the selected model changes, so
  // that offeredBots is worked out afresh.
  useNotifier(services.appConfigManager.selectedModel);
  const answeredBy = useNotifier(row, ({ data }) => data?.atBotInfo?.uid);
  const allowsCompare = useNotifier(chat, ({ bot }) => bot?.botConfig.uiOptions.allowCompare ?? false);
  // The hook has to stand to the left of the conditions: behind a false one it would be skipped,
  // and React needs the same hooks on each draw.
  const isComparable = useNotifier(row, ({ error }) => !error) && asksByText(chat) && allowsCompare;
  const isKnown = bots !== undefined;
  useEffect(() => {
    // Nothing is loaded for an answer that can't be compared, or when the bots are already known.
    if (isComparable && !isKnown) void services.userBotsManager.loadCompareBots();
  }, [isComparable, isKnown]);
  // Whether the card shows depends on the chat's bot alone; answeredBy matters only for the list
  // of buttons below.
  const isShown = isComparable && offeredBots(bots, chat.botUid).length > 0;
  useEffect(() => {
    // The placeholder isn't reported as shown. Both events wait until there is at least one bot to
    // offer.
    if (!isShown) return;
    reportShown(row, "chat_compare_answer_show");
    reportShown(row, "chat_compare_answer_all_show");
  }, [isShown, row]);
  // An answer that can't be compared gives nothing, and neither do known bots of which none can be
  // offered. A comparable answer with unknown bots passes on to draw the placeholder.
  if (!isShown && (!isComparable || isKnown)) return null;
  return (
    // Until the bots are known it only keeps its place, so that the answer above doesn't jump.
    <section className={styles.card} aria-label={text("compareTo")} data-waiting={!isKnown || undefined}>
      <div className={styles.titleRow}>
        <h3 className={styles.title}>{text("compareTo")}</h3>
        <TapOpacity className={styles.all} throttle={200} onTap={() => compareWithAllBots(chat)}>
          {text("compareAll")}
          <Icon name="v3/line/arrow_forward" size={12} />
        </TapOpacity>
      </div>
      <div className={styles.bots}>
        {offeredBots(bots, chat.botUid, answeredBy).map((bot) => (
          <TapOpacity
            key={bot.uid}
            className={styles.bot}
            throttle={200}
            onTap={() => askBotAgain(chat, addressedBot(bot))}
          >
            <BotAvatar uid={bot.uid} logoUrl={bot.logoUrl} size={16} />
            <bdi>@{bot.name}</bdi>
          </TapOpacity>
        ))}
      </div>
    </section>
  );
}

/** Questions with files go to one bot only. */
function asksByText({ messageList }: ChatViewModel): boolean {
  // Without a last question the comparison is with undefined, and the result is false.
  return messageList.lastQuestion?.content.type === MessageType.qaText;
}
