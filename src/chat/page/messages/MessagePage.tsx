import { memo } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useChat } from "../CurrentChat";
import { MessageRow } from "./MessageRow";

interface MessagePageProps {
  /** A question and its answers. */
  ids: readonly string[];
  /** The newest page fills the view except for this height at its end, so that the question can stand at the top. */
  covered: number | undefined;
}

export const MessagePage = memo(function MessagePage({ ids, covered }: MessagePageProps) {
  const { messageList } = useChat();
  const lastId = useNotifier(messageList, ({ shownIds }) => shownIds.at(-1));
  return (
    <div style={{ minBlockSize: covered === undefined ? undefined : `calc(100cqb - ${covered}px)` }}>
      {ids.map((id) => (
        <MessageRow key={id} row={messageList.row(id)} isLast={id === lastId} />
      ))}
    </div>
  );
});
