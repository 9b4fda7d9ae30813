import { useLayoutEffect, useState } from "react";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { KeyedList } from "../../../ui/controls/lists/KeyedList";
import { useChat } from "../CurrentChat";
import { useStickyBottom } from "./CurrentStickyBottom";
import styles from "./MessageList.module.css";
import { MessagePage } from "./MessagePage";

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
  const pageOf = (id: string | undefined) => pageGroups.findLast((ids) => id !== undefined && ids.includes(id));
  if (replyId !== activeReplyId && pageOf(replyId)) setActiveReplyId(replyId);
  const activePage = pageOf(activeReplyId);
  const covered = inputHeight + bottomGap;
  const isLarge = services.configManager.readConfigValue("chatFontSize", "normal") === "large";

  const isAsking = replyId !== undefined && replyId !== activeReplyId;
  useLayoutEffect(() => {
    if (isAsking) stickyBottom.detachedFromBottom = true; // the way to the new question begins where the list stands
  }, [stickyBottom, isAsking]);
  useLayoutEffect(() => {
    if (activeReplyId !== undefined) stickyBottom.turnPage();
  }, [stickyBottom, activeReplyId]);

  return (
    <KeyedList
      items={pageGroups}
      keyOf={([first]) => first!}
      startsAtEnd
      onResize={stickyBottom.onResize}
      className={isLarge ? styles.large : styles.normal}
      ariaLabel={text("chat")}
      footer={<div style={{ blockSize: covered }} />}
    >
      {(ids) => <MessagePage ids={ids} covered={ids === activePage && stickyBottom.turnsPages ? covered : undefined} />}
    </KeyedList>
  );
}
