/*
 * Lays out the body of a chat page: one main view, the bars for spoken answers and reading aloud,
 * and the input area. One StickyBottom, made here, connects the parts that scroll: the context
 * hands it to the views below, and focusing the input or tapping the top strip calls it directly.
 * The height of the input area is measured and passed to the main view, whichever it is.
 */
import { useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useElementSize } from "../../ui/controls/useElementSize";
import styles from "./ChatContent.module.css";
import { useChat } from "./CurrentChat";
import { MainInputArea } from "./input/MainInputArea";
import { CurrentStickyBottom } from "./messages/CurrentStickyBottom";
import { GoToBottomButton } from "./messages/GoToBottomButton";
import { MessageListArea } from "./messages/MessageListArea";
import { SpokenAnswer } from "./messages/SpokenAnswer";
import { StickyBottom } from "./messages/StickyBottom";
import { PhotoInQuestion, usePhotoInQuestion } from "./PhotoInQuestion";
import { ReadAloudBar } from "./ReadAloudBar";
import { ChatStartView } from "./start/ChatStartView";
import { useAutomaticReading } from "./useAutomaticReading";
import { useReturnToNewest } from "./useReturnToNewest";

/** One conversation and the input bar, below which its messages pass. */
export function ChatContent() {
  const chat = useChat();
  // The function makes the object on the first render only, so all renders share one scroll state.
  // A plain call would create another object each time.
  const [stickyBottom] = useState(() => new StickyBottom());
  // Changes as the input area grows or shrinks, and the new height reaches the main view with the
  // next render.
  const [inputArea, { height: inputHeight }] = useElementSize<HTMLDivElement>();
  const showStartView = useNotifier(chat, (chat) => chat.showStartView);
  const photo = usePhotoInQuestion(chat);
  // This component made the object, so it also disposes it when it leaves the screen.
  useEffect(() => () => stickyBottom.dispose(), [stickyBottom]);
  useAutomaticReading(chat);
  // Needs the same object that the context provides, or it would act on another scroll state than
  // the list's.
  useReturnToNewest(chat, stickyBottom);
  // Exactly one main view is shown. A photo in question wins over the start view, and the message
  // list comes last, when neither applies. A tap on any of them closes the keyboard.
  return (
    <CurrentStickyBottom value={stickyBottom}>
      <main className={styles.content}>
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: it only closes the keyboard */}
        <div className={styles.messages} onClick={() => chat.input.unfocusInput()}>
          {photo ? (
            <PhotoInQuestion photo={photo} inputHeight={inputHeight} />
          ) : showStartView ? (
            <ChatStartView inputHeight={inputHeight} />
          ) : (
            <MessageListArea inputHeight={inputHeight} />
          )}
        </div>
        <SpokenAnswer />
        <ReadAloudBar />
        <div ref={inputArea} className={styles.inputArea}>
          <GoToBottomButton />
          <MainInputArea host={chat} onFocus={() => stickyBottom.scrollToBottom()} />
        </div>
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: a short cut for fingers */}
        <div className={styles.statusBar} onClick={() => stickyBottom.scrollToTop()} />
      </main>
    </CurrentStickyBottom>
  );
}
