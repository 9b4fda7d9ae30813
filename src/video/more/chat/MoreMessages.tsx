/*
 * Lists the conversation's rows and reports scrolling, resizing and upward pulls to the shared
 * `StickyBottom`. The ids come from the view model, and each `StepRow` looks up its own row by id.
 * Two contexts around the list tell the chat's common message components how to behave here. The
 * footer is as high as the covered part plus 16 px, so the last row can be scrolled clear of the
 * input.
 */
import { type TouchEvent, useEffect, useMemo, useRef } from "react";
import { useStickyBottom } from "../../../chat/page/messages/CurrentStickyBottom";
import messageText from "../../../chat/page/messages/MessageList.module.css";
import { CurrentMessageRowContext } from "../../../chat/page/messages/MessageRowContext";
import { MakeItMoreChatContext } from "../../../chat/page/messages/pictures/MakeItMoreChatContext";
import { builtInPersonaBot } from "../../../data/records/builtInPersonaBot";
import { useSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { KeyedList } from "../../../ui/controls/lists/KeyedList";
import { closeKeyboard } from "../../../ui/viewport";
import type { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import styles from "./MoreMessages.module.css";
import { StepRow } from "./StepRow";

interface MoreMessagesProps {
  chat: MakeItMoreChatViewModel;
  /** How much of the list the input covers, in px. */
  covered: number;
}

export function MoreMessages({ chat, covered }: MoreMessagesProps) {
  const text = useTexts();
  const stickyBottom = useStickyBottom();
  // Until the view model has a message list, the rows are an empty array.
  const ids = useNotifier(chat, ({ messageList }) => messageList?.shownIds ?? []);
  const replyId = useNotifier(chat, ({ step }) => step?.replyId);
  const isLarge = useSetting("chatFontSize") === "large";
  // A ref and not state, since a new value needs no render.
  const touchStart = useRef(0);
  // As in a shared conversation, pictures can be opened, but the chat's own menus and buttons are left out.
  const rowContext = useMemo(() => ({ bot: builtInPersonaBot(), isFileConversation: false, isShared: true }), []);
  // Goes to the end when a step begins for another reply, and also on mount if one is already
  // running. When the step ends, `replyId` becomes undefined and the list stays where the user has
  // it.
  useEffect(() => {
    if (replyId !== undefined) stickyBottom.goToBottom();
  }, [stickyBottom, replyId]);

  // Touch start and touch move events have at least one touch, so the first is there. With several
  // fingers only that one counts.
  const lineOf = ({ touches }: TouchEvent) => touches[0]!.clientY;
  return (
    <MakeItMoreChatContext value={true}>
      <CurrentMessageRowContext value={rowContext}>
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: it only closes the keyboard */}
        <div
          className={styles.area}
          onClick={closeKeyboard}
          onScrollCapture={({ target }) => stickyBottom.onScroll(target)}
          onScrollEndCapture={({ target }) => stickyBottom.onScrollEnd(target)}
          onTouchStart={(event) => {
            // Remembered for the move handler, which reports a pull only after more than 10 px
            // upwards: from 400, a finger at 390 does nothing yet and one at 389 calls `onPullUp`.
            touchStart.current = lineOf(event);
          }}
          onTouchMove={(event) => lineOf(event) < touchStart.current - 10 && stickyBottom.onPullUp()}
        >
          <KeyedList
            items={ids}
            keyOf={(id) => id}
            startsAtEnd
            onResize={stickyBottom.onResize}
            ariaLabel={text("chat")}
            className={isLarge ? messageText.large : messageText.normal}
            footer={<div style={{ blockSize: covered + 16 }} />}
          >
            {(id) => <StepRow id={id} chat={chat} />}
          </KeyedList>
        </div>
      </CurrentMessageRowContext>
    </MakeItMoreChatContext>
  );
}
