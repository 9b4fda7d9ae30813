import { useNotifier } from "../../../foundation/useNotifier";
import { Spinner } from "../../../ui/controls/Spinner";
import { useChat } from "../CurrentChat";
import { MessageList } from "./MessageList";
import styles from "./MessageListArea.module.css";
import { MissingMessages } from "./MissingMessages";
import type { StickyBottom } from "./StickyBottom";

interface MessageListAreaProps {
  stickyBottom: StickyBottom;
  /** How much of the list the input bar covers. */
  inputHeight: number;
}

export function MessageListArea({ stickyBottom, inputHeight }: MessageListAreaProps) {
  const chat = useChat();
  const isLoading = useNotifier(chat, ({ isLoadingMessages }) => isLoadingMessages);
  const isLoaded = useNotifier(chat, ({ messageList }) => messageList.loaded);
  const lacksMessages = useNotifier(chat, (chat) => chat.lacksMessages && !chat.hasContent);
  if (isLoading) {
    return (
      <div className={styles.loading}>
        <Spinner />
      </div>
    );
  }
  if (lacksMessages) return <MissingMessages />;
  return (
    <div
      className={styles.area}
      onScrollCapture={({ target }) => stickyBottom.onScroll(target)}
      onScrollEndCapture={({ target }) => stickyBottom.onScrollEnd(target)}
      onTouchMove={() => {
        chat.input.unfocusInput();
        stickyBottom.onDrag();
      }}
    >
      {isLoaded && <MessageList stickyBottom={stickyBottom} inputHeight={inputHeight} />}
    </div>
  );
}
