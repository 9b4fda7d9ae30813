/*
 * Lists the messages of a selection, each as a row that can be tapped, and gives the rows their
 * shared context. The list itself follows only the ids. Whether a message is chosen, and with
 * which words, each row reads from the selection by itself.
 */
import { useMemo } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { useSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import messageText from "../page/messages/MessageList.module.css";
import { CurrentMessageRowContext } from "../page/messages/MessageRowContext";
import type { MessageSelection } from "./MessageSelection";
import { SelectableMessageRow } from "./SelectableMessageRow";

interface MessageSelectionListProps {
  selection: MessageSelection;
  /** Who answers, unless a message names another bot. */
  bot: Pick<ChatBot, "uid" | "name" | "logoUrl">;
  isFileConversation?: boolean;
  /** The free space after the last message, in px. */
  bottomSpace: number;
}

/** The messages of a conversation, to choose among them. */
export function MessageSelectionList({
  selection,
  bot,
  isFileConversation = false,
  bottomSpace,
}: MessageSelectionListProps) {
  const text = useTexts();
  const ids = useNotifier(selection, ({ ids }) => ids);
  // Picks between the same two classes as ConversationCaptureView, so the list and the picture
  // follow the same font setting.
  const isLarge = useSetting("chatFontSize") === "large";
  // Memoized because a new context value would make each row that reads it render again, even if
  // nothing in it had changed.
  const rowContext = useMemo(() => ({ bot, isFileConversation, isShared: true }), [bot, isFileConversation]);
  return (
    <CurrentMessageRowContext value={rowContext}>
      <KeyedList
        items={ids}
        keyOf={(id) => id}
        startsAtEnd
        ariaLabel={text("chat")}
        footer={<div style={{ blockSize: bottomSpace }} />}
        className={isLarge ? messageText.large : messageText.normal}
      >
        {(id) => <SelectableMessageRow id={id} selection={selection} />}
      </KeyedList>
    </CurrentMessageRowContext>
  );
}
