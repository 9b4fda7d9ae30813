import { useEffect, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { TopBar } from "../../ui/controls/page/TopBar";
import { usePage } from "../../ui/pages/usePage";
import { ChatViewModel } from "../ChatViewModel";
import type { ChatRouteArgs, KeptChat } from "../routes";
import { ChatContent } from "./ChatContent";
import styles from "./ChatPage.module.css";
import { CurrentChat } from "./CurrentChat";

export function ChatPage(args: ChatRouteArgs) {
  const page = usePage();
  const [chat] = useState(() => new ChatViewModel(args));
  const botName = useNotifier(chat, ({ bot }) => bot?.name);
  const conversation = useNotifier(chat, (chat) => chat.conversation);

  useEffect(() => () => chat.dispose(), [chat]);
  useEffect(() => {
    const kept: KeptChat = { uid: services.accountSession.activeUserUid, conversation };
    page.keep(kept);
  }, [page, conversation]);

  return (
    <CurrentChat value={chat}>
      <div className={styles.page}>
        <TopBar title={botName} />
        <ChatContent key={conversation.id} />
      </div>
    </CurrentChat>
  );
}
