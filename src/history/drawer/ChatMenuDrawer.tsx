import { useEffect } from "react";
import { services } from "../../foundation/services";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import type { ConversationListViewModel } from "../ConversationListViewModel";
import { HiddenInTemporaryChat } from "../HiddenInTemporaryChat";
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
  const { userBotsManager } = services;
  const refresh = () => {
    void list.requestRefresh();
    void userBotsManager.refreshFromRemote();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it opens
  useEffect(refresh, []);
  useEffect(() => list.follow(), [list]);
  const bots = <DrawerBots close={close} />;
  return (
    <HiddenInTemporaryChat above={bots}>
      <PullToRefresh controller={list.all.paging} onRefresh={refresh}>
        <DrawerHistory list={list} above={bots} startChat={startChat} />
      </PullToRefresh>
    </HiddenInTemporaryChat>
  );
}
