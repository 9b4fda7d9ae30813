/*
 * Chooses between a spinner, a failure view and the message list, and passes scrolling and touches
 * on to StickyBottom. Scroll events don't bubble, so they are caught in the capture phase on their
 * way to the list inside. A drag takes the focus from the input, and one that goes mainly upwards
 * is also reported as a pull.
 */
import { type TouchEvent, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { FailureView } from "../../../ui/controls/FailureView";
import { Spinner } from "../../../ui/controls/Spinner";
import { useChat } from "../CurrentChat";
import { useStickyBottom } from "./CurrentStickyBottom";
import { MessageList } from "./MessageList";
import styles from "./MessageListArea.module.css";

/** A resting finger moves less than this, in px. */
const shortestDrag = 10;

interface MessageListAreaProps {
  /** How much of the list the input bar covers. */
  inputHeight: number;
}

export function MessageListArea({ inputHeight }: MessageListAreaProps) {
  const chat = useChat();
  const stickyBottom = useStickyBottom();
  // The first question waits for all that the service must tell of the bot.
  const isLoading = useNotifier(chat, (chat) => chat.isLoadingMessages || !(chat.canSend || chat.hasContent));
  const isLoaded = useNotifier(chat, ({ messageList }) => messageList.loaded);
  // Kept in a ref, since a touch alone needs no new drawing.
  const touchStart = useRef({ x: 0, y: 0 });
  const lacksMessages = useNotifier(chat, (chat) => chat.lacksMessages && !chat.hasContent);

  function onTouchStart({ touches }: TouchEvent): void {
    const { clientX: x, clientY: y } = touches[0]!;
    touchStart.current = { x, y };
  }

  function onTouchMove({ touches }: TouchEvent): void {
    const { clientX, clientY } = touches[0]!;
    const aside = Math.abs(clientX - touchStart.current.x);
    const up = touchStart.current.y - clientY;
    // Measured from where the touch began: 6 px aside and 6 px up make about 8.5 and count as
    // rest.
    if (Math.hypot(aside, up) < shortestDrag) return;
    chat.input.unfocusInput();
    // Negative when the finger moves down, so only an upward drag that is steeper than it is wide
    // passes. With 8 px each way the input loses its focus, but nothing is pulled.
    if (up > aside) stickyBottom.onPullUp();
  }

  if (isLoading) {
    return (
      <div className={styles.loading}>
        <Spinner />
      </div>
    );
  }
  // Checked after loading, so a retry can show the spinner again.
  if (lacksMessages) return <FailureView onRetry={() => chat.loadMessages()} />;
  return (
    <div
      className={styles.area}
      onScrollCapture={({ target }) => stickyBottom.onScroll(target)}
      onScrollEndCapture={({ target }) => stickyBottom.onScrollEnd(target)}
      onTouchStart={onTouchStart}
      onTouchMove={onTouchMove}
    >
      {isLoaded && <MessageList inputHeight={inputHeight} />}
    </div>
  );
}
