/*
 * Simulates a chat list with a slow source, to exercise pulling, loading more, swiping and the
 * empty state. PullToRefresh and LoadMoreFooter share one RefreshController: they start the work
 * through callbacks, and the callbacks report the outcome to the controller after changing the
 * rows. Tapping a chat puts its name in the title, and its swipe action removes it.
 */
import { useRef, useState } from "react";
import { EmptyStateView } from "../../../src/ui/controls/EmptyStateView";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../../src/ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../../src/ui/controls/lists/PullToRefresh";
import { RefreshController } from "../../../src/ui/controls/lists/RefreshController";
import { SwipeRevealRow } from "../../../src/ui/controls/lists/SwipeRevealRow";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TopBar } from "../../../src/ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../../src/ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../../src/ui/controls/TapOpacity";
import styles from "./Lists.module.css";

const sleep = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const pageLength = 15;
/**
 * Pages count from 0 and chats from 1: page 0 holds Chat 1 to Chat 15, page 1 holds Chat 16 to
 * Chat 30.
 */
const pageOfChats = (page: number) =>
  Array.from({ length: pageLength }, (_, index) => `Chat ${page * pageLength + index + 1}`);
const answerTime = 300;

/** Chats that come in pages. The second page fails once, the third is the last one. */
export function Lists() {
  // Made in a state initializer so that the same controller survives every render; a new one each
  // time would lose touch with work under way.
  const [refresh] = useState(() => new RefreshController());
  const [chats, setChats] = useState(() => pageOfChats(0));
  const [opened, setOpened] = useState("Chats");
  // The number of pages loaded, which is also the index of the next one. Deleting chats does not
  // lower it, so no page comes twice.
  const [pages, setPages] = useState(1);
  const hasFailed = useRef(false);
  const remove = (chat: string) => setChats((all) => all.filter((other) => other !== chat));

  // Updates from the latest list, because a chat may have been deleted during the wait.
  async function onRefresh() {
    await sleep(answerTime);
    setChats((all) => ["New chat", ...all]);
    refresh.refreshCompleted();
  }
  // Each path ends in one report to the controller. The first call fails and leaves pages at 1,
  // the next two add Chat 16 to 30 and Chat 31 to 45, and the fourth finds pages at 3 and reports
  // that there is no more.
  async function onLoad() {
    await sleep(answerTime);
    if (!hasFailed.current) {
      hasFailed.current = true;
      refresh.loadFailed();
      return;
    }
    if (pages === 3) {
      refresh.loadNoData();
      return;
    }
    setChats((all) => [...all, ...pageOfChats(pages)]);
    setPages(pages + 1);
    refresh.loadComplete();
  }
  return (
    <AppPageFrame top={<TopBar title={opened} />}>
      <PullToRefresh controller={refresh} onRefresh={onRefresh}>
        <KeyedList
          items={chats}
          keyOf={(chat) => chat}
          ariaLabel="Chats"
          header={chats.length === 0 && <EmptyStateView text="No chats" />}
          footer={<LoadMoreFooter controller={refresh} onLoad={onLoad} />}
        >
          {(chat) => (
            <SwipeRevealRow
              extent={0.25}
              actions={
                <SizedAssetIcon
                  className={styles.delete}
                  name="v5/line/close"
                  ariaLabel={`Delete ${chat}`}
                  boxSize={44}
                  onTap={() => remove(chat)}
                />
              }
            >
              <TapOpacity className={styles.chat} onTap={() => setOpened(chat)}>
                {chat}
              </TapOpacity>
            </SwipeRevealRow>
          )}
        </KeyedList>
      </PullToRefresh>
    </AppPageFrame>
  );
}
