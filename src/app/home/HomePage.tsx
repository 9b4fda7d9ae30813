import { useEffect, useState } from "react";
import { HomeChatViewModel } from "../../chat/HomeChatViewModel";
import { MainInputArea } from "../../chat/page/input/MainInputArea";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import { Spinner } from "../../ui/controls/Spinner";
import { ConversationRow } from "./ConversationRow";
import { HomeBar } from "./HomeBar";
import { HomeGreeting } from "./HomeGreeting";
import styles from "./HomePage.module.css";

/** The conversations and the input for a new one. It shows what is stored at once and follows every change. */
export function HomePage() {
  const text = useTexts();
  const [conversations, setConversations] = useState<readonly ConversationEntity[]>();
  const [chat] = useState(() => new HomeChatViewModel());
  useEffect(() => services.conversationRepository.watchConversationList(setConversations), []);
  useEffect(() => {
    void chat.refreshAllConversations();
    import("../../chat/page/ChatPage").catch(() => {}); // the first question finds it ready
    return () => chat.dispose();
  }, [chat]);
  return (
    <PageFrame top={<HomeBar />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.conversations}>
        {!conversations && (
          <div className={styles.opening}>
            <Spinner />
          </div>
        )}
        {conversations?.length === 0 && <HomeGreeting />}
        {conversations && conversations.length > 0 && (
          <KeyedList
            items={conversations}
            keyOf={({ id }) => id}
            header={<h2 className={styles.title}>{text("chatHistory")}</h2>}
            footer={<LoadMoreFooter controller={chat.paging} onLoad={() => chat.loadMoreConversations()} />}
            className={styles.list}
            ariaLabel={text("chatHistory")}
          >
            {(conversation) => <ConversationRow conversation={conversation} />}
          </KeyedList>
        )}
      </div>
      <MainInputArea host={chat} />
    </PageFrame>
  );
}
