import { useEffect } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import type { ConversationListViewModel } from "../ConversationListViewModel";
import { CoveredInTemporaryChat } from "../CoveredInTemporaryChat";
import styles from "./ChatMenuDrawer.module.css";
import { DrawerBots } from "./DrawerBots";
import { DrawerHistory } from "./DrawerHistory";

interface ChatMenuDrawerProps {
  list: ConversationListViewModel;
  close: () => void;
  /** Leads to the home page's input, for a first conversation. */
  startChat: () => void;
}

/** All that the user has talked about, and with whom. It refreshes itself when it opens. */
export function ChatMenuDrawer({ list, close, startChat }: ChatMenuDrawerProps) {
  const { temporaryChat, userBotsManager } = services;
  const isTemporary = useNotifier(temporaryChat, ({ isOn }) => isOn);
  const refresh = () => {
    void list.requestRefresh();
    void userBotsManager.refreshFromRemote();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it opens
  useEffect(refresh, []);
  useEffect(() => list.follow(), [list]);
  const bots = <DrawerBots close={close} />;
  return (
    <>
      {isTemporary && <div className={styles.bots}>{bots}</div>}
      <CoveredInTemporaryChat>
        <PullToRefresh controller={list.all.paging} onRefresh={refresh}>
          <DrawerHistory list={list} above={!isTemporary && bots} startChat={startChat} />
        </PullToRefresh>
      </CoveredInTemporaryChat>
    </>
  );
}
