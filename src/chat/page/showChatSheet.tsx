import { useNotifier } from "../../foundation/useNotifier";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import type { ChatViewModel } from "../ChatViewModel";
import { ChatContent } from "./ChatContent";
import { CurrentChat } from "./CurrentChat";
import styles from "./showChatSheet.module.css";

interface ChatSheetOptions {
  title: string;
  /** A share of the screen's height. */
  heightFactor: number;
}

/** Shows a chat above the current page. Resolves when the sheet has closed. The chat stays the caller's. */
export async function showChatSheet(chat: ChatViewModel, options: ChatSheetOptions): Promise<void> {
  await showAppSheet(<ChatSheet chat={chat} />, { ...options, background: "var(--colorPair_FFFFFF_1B1C1D)" });
}

function ChatSheet({ chat }: { chat: ChatViewModel }) {
  const conversationId = useNotifier(chat, ({ conversation }) => conversation.id);
  return (
    <CurrentChat value={chat}>
      <div className={styles.chat}>
        <ChatContent key={conversationId} />
      </div>
    </CurrentChat>
  );
}
