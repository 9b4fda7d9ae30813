/*
 * Draws the chat's messages as a keyed list of pages, each a group of message ids. It tracks which
 * page holds the reply in progress and tells StickyBottom when a new one takes over, so the list
 * can turn to it. A footer as high as the covered strip keeps the newest message clear of the
 * input bar. The rows get bot, chat and StickyBottom through a context.
 */
import { useCallback, useLayoutEffect, useMemo, useState } from "react";
import { useSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { KeyedList } from "../../../ui/controls/lists/KeyedList";
import { PictureEvents } from "../../../ui/pictures/PictureEvents";
import { useChat } from "../CurrentChat";
import { useStickyBottom } from "./CurrentStickyBottom";
import { isAboutFile } from "./isAboutFile";
import styles from "./MessageList.module.css";
import { MessagePage } from "./MessagePage";
import { CurrentMessageRowContext } from "./MessageRowContext";

/** Between the newest message and the input bar. */
const bottomGap = 16;

export function MessageList({ inputHeight }: { inputHeight: number }) {
  const text = useTexts();
  const chat = useChat();
  const stickyBottom = useStickyBottom();
  const pageGroups = useNotifier(chat.messageList, (list) => list.pageGroups);
  const replyId = useNotifier(chat, (chat) => chat.replyId);
  // The former page stays the active one until the new question is in the list.
  const [activeReplyId, setActiveReplyId] = useState<string>();
  // Searches from the newest page backwards. An undefined id finds no page.
  const pageOf = (id: string | undefined) => pageGroups.findLast((ids) => id !== undefined && ids.includes(id));
  // Setting the state while drawing makes React draw again at once, before the children. It can't
  // loop, for both ids are equal afterwards. When replyId turns undefined no page is found, and
  // the last active page stays.
  if (replyId !== activeReplyId && pageOf(replyId)) setActiveReplyId(replyId);
  // This is one of the arrays in pageGroups itself, so the list below can find the active page by
  // identity.
  const activePage = pageOf(activeReplyId);
  // An input bar of 100 px covers 116 px. The active page gets the same number as the footer,
  // provided that StickyBottom turns pages.
  const covered = inputHeight + bottomGap;
  const isLarge = useSetting("chatFontSize") === "large";

  // True from the moment a reply has its id until its page is in the list.
  const isAsking = replyId !== undefined && replyId !== activeReplyId;
  useLayoutEffect(() => {
    if (isAsking) stickyBottom.detachedFromBottom = true; // the way to the new question begins where the list stands
  }, [stickyBottom, isAsking]);
  useLayoutEffect(() => {
    // Runs after the new page is in the DOM but before it is painted.
    if (activeReplyId !== undefined) stickyBottom.turnPage();
  }, [stickyBottom, activeReplyId]);

  const bot = useNotifier(chat, ({ bot, botUid }) => bot ?? { uid: botUid, name: "" });
  const isFileConversation = useNotifier(chat, ({ conversation }) => isAboutFile(conversation));
  const rowContext = useMemo(
    () => ({ bot, isFileConversation, live: { chat, stickyBottom } }),
    [bot, isFileConversation, chat, stickyBottom],
  );

  const reportPictureEvent = useCallback((event: string) => chat.trackChatEvent(event), [chat]);
  return (
    <PictureEvents value={reportPictureEvent}>
      <CurrentMessageRowContext value={rowContext}>
        <KeyedList
          items={pageGroups}
          keyOf={([first]) => first!}
          startsAtEnd
          onResize={stickyBottom.onResize}
          className={isLarge ? styles.large : styles.normal}
          ariaLabel={text("chat")}
          footer={<div style={{ blockSize: covered }} />}
        >
          {(ids) => (
            <MessagePage ids={ids} covered={ids === activePage && stickyBottom.turnsPages ? covered : undefined} />
          )}
        </KeyedList>
      </CurrentMessageRowContext>
    </PictureEvents>
  );
}
