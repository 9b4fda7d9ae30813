/*
 * Draws one compared answer with its bot, its text, its error and its actions. The card first
 * separates what the bot wrote from what went wrong, then passes the written part to Answer, which
 * adds the long-press menu. The row context decides on the actions: without a live chat there is
 * neither a share button nor a menu.
 */
import { memo } from "react";
import type { CompareBotData } from "../../../data/records/ChatItemData";
import { stopError } from "../../../data/records/MessageError";
import { text } from "../../../l10n/texts";
import { LoadingDots } from "../../../ui/controls/LoadingDots";
import { showSelectableTextSheet } from "../../../ui/controls/showSelectableTextSheet";
import { LongPressMenuFrame } from "../../../ui/overlay/LongPressMenuFrame";
import type { MenuItem } from "../../../ui/overlay/Menu";
import { copiedReply } from "../../../ui/reply/copiedReply";
import { copyText } from "../../../ui/reply/copyText";
import { copyMenuItem, selectTextMenuItem } from "../../../ui/reply/menuItems";
import { ReplyText } from "../../../ui/reply/ReplyText";
import { openLink } from "../../../ui/web/openLink";
import { shareConversation } from "../../share/openSharePage";
import { ShareButton } from "../../share/ShareButton";
import { BotHeading } from "../messages/BotHeading";
import { useMessageRowContext } from "../messages/MessageRowContext";
import { useRatingItems } from "../messages/useRatingItems";
import styles from "./CompareAnswerCard.module.css";

interface CompareAnswerCardProps {
  answer: CompareBotData;
  /** The message that the answer stands in. */
  messageId: string;
}

/** One bot's answer among those compared, or why it has none. */
export const CompareAnswerCard = memo(function CompareAnswerCard({ answer, messageId }: CompareAnswerCardProps) {
  const { live } = useMessageRowContext();
  const { data, generating = false } = answer;
  const errorText = errorTextOf(answer);
  // An error can have its words in content alone, and they would then show twice. Content "Busy"
  // without an errorMsg gives the error "Busy" and no answer; content "Half an" with errorMsg
  // "Busy" shows both, the answer as cut off.
  const written = data.content === errorText ? "" : data.content;
  return (
    <li className={styles.card}>
      <BotHeading bot={data.atBotInfo} level="h3" />
      {generating && !written && (
        <div className={styles.waiting}>
          <LoadingDots />
        </div>
      )}
      {written && (
        <Answer text={written} generating={generating} isCutOff={errorText !== undefined} messageId={messageId} />
      )}
      {errorText && (
        <div className={styles.error}>
          <ReplyText text={errorText} onLinkTap={(address) => openLink(address, "chat")} />
        </div>
      )}
      {live && !generating && <ShareButton onTap={() => shareConversation(live.chat)} />}
    </li>
  );
});

/** An answer without a word was stopped, if only by the end of the app. */
function errorTextOf({ data, generating }: CompareBotData): string | undefined {
  // While the answer is being generated, missing words are no failure yet, and the card shows dots
  // instead.
  if (generating) return undefined;
  // The error's own message comes first, then its content, and the general stop message only if
  // both are empty.
  if (data.type === "error") return data.errorMsg || data.content || stopError().msg;
  return data.content.trim() ? undefined : stopError().msg;
}

interface AnswerProps {
  text: string;
  generating: boolean;
  isCutOff: boolean;
  messageId: string;
}

function Answer({ text: answer, generating, isCutOff, messageId }: AnswerProps) {
  const { live, isShared } = useMessageRowContext();
  // Called even without a live chat, because React needs the same hooks on each draw.
  const ratings = useRatingItems(live?.chat, messageId);
  // Copying, selecting and quoting all take their words from here, so they agree with one another.
  // It is worked out only at the tap.
  const copied = () => copiedReply(answer, isCutOff);
  const menu: MenuItem[] = [];
  // The menu stays empty until the answer is complete, so half an answer can't be quoted or copied
  // from it.
  if (live && !generating) {
    menu.push(
      copyMenuItem(() => copyText(copied())),
      "line",
      selectTextMenuItem(() => showSelectableTextSheet(copied())),
      "line",
      { label: text("quote"), icon: "v5/fill/message_quote", onTap: () => live.chat.input.setQuote(copied()) },
      "line",
      { label: text("share"), icon: "v5/line/share", onTap: () => shareConversation(live.chat) },
      ...ratings,
    );
  }
  return (
    <LongPressMenuFrame items={menu}>
      <ReplyText
        text={answer}
        streaming={generating}
        cutOff={isCutOff}
        blockActionsEnabled={!generating && !isShared}
        showCodeHeader={!isShared}
        onLinkTap={(address) => openLink(address, "chat")}
      />
    </LongPressMenuFrame>
  );
}
