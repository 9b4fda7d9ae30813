/*
 * Draws one row in one of two ways: an answer still without a picture gets its own article with
 * progress or words, and everything else goes to the chat's common `MessageRow`. Below that may
 * come the progress of a new picture for an answer that already has one, or a button to ask again.
 * Each value is read through its own selector on the row or the chat.
 */
import { BotHeading } from "../../../chat/page/messages/BotHeading";
import { MessageRow } from "../../../chat/page/messages/MessageRow";
import rowStyles from "../../../chat/page/messages/MessageRow.module.css";
import { useMessageRowContext } from "../../../chat/page/messages/MessageRowContext";
import { stopError } from "../../../data/records/MessageError";
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import { StepProgress } from "./StepProgress";
import styles from "./StepRow.module.css";
import { isUnanswered, pictureOf } from "./steps";

interface StepRowProps {
  id: string;
  chat: MakeItMoreChatViewModel;
}

/** A question, its picture, or the place where the picture will appear. */
export function StepRow({ id, chat }: StepRowProps) {
  const text = useTexts();
  const { bot } = useMessageRowContext();
  // The list must exist by now. `MoreMessages` takes the ids from that same list, so a row is
  // drawn only when there is one.
  const row = chat.messageList!.row(id);
  // A failed answer is stored as text, not as a picture, so it isn't a place and goes to
  // `MessageRow`. A place without a running step shows its own words or, if it has none, the
  // message of `stopError`.
  const isPlace = useNotifier(row, (row) => row.content.type === MessageType.qaImageResp && !pictureOf(row));
  // Chooses the button's label: "retry" for a failed or stopped answer, "generateAgain" for one
  // with a picture.
  const lacksPicture = useNotifier(row, isUnanswered);
  const words = useNotifier(row, ({ text }) => text);
  // Only the row that the step replies to gets the step; the others select undefined.
  const step = useNotifier(chat, ({ step }) => (step?.replyId === id ? step : undefined));
  // Only the last row can be asked again, and only if it is an answer and nothing is generating.
  // After a question at the end there is no button.
  const canAskAgain = useNotifier(
    chat,
    ({ messageList, generating }) => !generating && !row.isFromUser && messageList?.shownIds.at(-1) === id,
  );
  return (
    <>
      {isPlace ? (
        <article className={rowStyles.row}>
          <BotHeading bot={bot} level="h2" />
          {step ? (
            <StepProgress step={step} />
          ) : (
            <p className={words ? undefined : styles.stopped} dir="auto">
              {words || stopError().msg}
            </p>
          )}
        </article>
      ) : (
        <MessageRow row={row} isLast={false} />
      )}
      {!isPlace && step && (
        <div className={styles.actions}>
          <StepProgress step={step} />
        </div>
      )}
      {canAskAgain && (
        <div className={styles.actions}>
          <TapOpacity className={styles.again} onTap={() => chat.regenerate()}>
            <Icon name="v3/line/refresh" size={16} />
            {text(lacksPicture ? "retry" : "generateAgain")}
          </TapOpacity>
        </div>
      )}
    </>
  );
}
