/*
 * Frames one message and puts its parts in order. messageContentOf chooses the component for the
 * message's own content, and around it stand other parts for a question than for an answer. The
 * surroundings come from the row context, which decides whether buttons work and whether the
 * newest answer gets its action bar.
 */
import { createElement, memo } from "react";
import { AnswerVersionPager } from "./AnswerVersionPager";
import { BotMessageHeader } from "./BotMessageHeader";
import { FollowUpQuestions } from "./FollowUpQuestions";
import { MessageActionBar } from "./MessageActionBar";
import styles from "./MessageRow.module.css";
import { useMessageRowContext } from "./MessageRowContext";
import { type MessageContentProps, messageContentOf } from "./messageContents";
import { SummarySourceLine } from "./SummarySourceLine";
import { AnswerSteps } from "./steps/AnswerSteps";
import { VideoHighlights } from "./VideoHighlights";

/** One message. A streamed item draws its row again and nothing else. */
export const MessageRow = memo(function MessageRow({ row, isLast }: MessageContentProps) {
  const { live, isShared } = useMessageRowContext();
  // Nothing here subscribes to the row. Parts such as VideoHighlights do so themselves, so a
  // change in it draws them again without this frame.
  const { isFromUser } = row;
  // The component is known only at run time, hence createElement. React keeps the state of the
  // content only as long as the same component comes back for the row.
  const content = createElement(messageContentOf(row), { row, isLast });
  return (
    <article className={`${styles.row} ${isFromUser ? styles.question : ""}`}>
      {/* Without a chat no button in it works. */}
      <fieldset className={styles.parts} disabled={!live && !isShared}>
        {isFromUser ? (
          <>
            <AnswerVersionPager row={row} />
            {content}
          </>
        ) : (
          <>
            <BotMessageHeader row={row} />
            <SummarySourceLine row={row} />
            <AnswerSteps row={row} />
            {content}
            <FollowUpQuestions row={row} />
            <VideoHighlights row={row} />
          </>
        )}
        {live && isLast && !isFromUser && <MessageActionBar row={row} chat={live.chat} />}
      </fieldset>
    </article>
  );
});
