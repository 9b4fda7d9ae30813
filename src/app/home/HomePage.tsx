import { useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { ChatMenuDrawer } from "../../history/drawer/ChatMenuDrawer";
import { useTexts } from "../../l10n/useTexts";
import { Drawer } from "../../ui/drawer/Drawer";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { namedTab } from "../launch/arrivals";
import { CurrentHomePage } from "./CurrentHomePage";
import { ExploreTab } from "./explore/ExploreTab";
import { HomeChatTab } from "./HomeChatTab";
import { HomeNavigationBar } from "./HomeNavigationBar";
import styles from "./HomePage.module.css";
import { HomePageViewModel } from "./HomePageViewModel";
import { type HomeTab, homeTabs } from "./HomeTab";
import { LaterTab } from "./LaterTab";

/**
 * After a reload the tab is the same again. It doesn't come by a `restore` of the route: pages with one are made anew
 * when `pages.go` leads to them, and the open home page has to stay.
 */
export function model({ homePageSource }: ParametersOf<"/home">, { kept }: PageHandle): HomePageViewModel {
  const firstTab = homeTabs.find((tab) => tab === (namedTab ?? kept.value));
  return new HomePageViewModel(homePageSource, firstTab);
}

const ImageTab = () => <LaterTab tab="image" load={() => import("../../image/tools/ImageTab")} area="image" />;
const VideoTab = () => <LaterTab tab="video" load={() => import("../../video/tab/VideoTab")} area="image" />;

const tabs = { chat: HomeChatTab, image: ImageTab, video: VideoTab, explore: ExploreTab };

/** The app's first page: its tabs, and the earlier chats in a drawer beside them. */
export default function HomePage({ model: home }: PageProps<"/home", HomePageViewModel>) {
  const text = useTexts();
  const { chat, conversations, drawer } = home;
  const currentTab = useNotifier(home, ({ currentTab }) => currentTab);
  // Once opened, a tab stays behind the others as it was.
  const [opened, setOpened] = useState<readonly HomeTab[]>([currentTab]);
  if (!opened.includes(currentTab)) setOpened([...opened, currentTab]);
  useEffect(() => {
    import("../../chat/page/ChatPage").catch(() => {}); // so the first question needn't wait for it
  }, []);
  const startChat = () => {
    drawer.close();
    home.switchHomeTab("chat");
    setTimeout(() => chat.input.tryShowKeyboard(), 200); // until the drawer is closed, the input can't take the focus
  };
  return (
    <CurrentHomePage value={home}>
      <Drawer
        controller={drawer}
        label={text("chatHistory")}
        edge={currentTab === "chat" ? undefined : 20}
        content={<ChatMenuDrawer list={conversations} close={() => drawer.close()} startChat={startChat} />}
      >
        <div className={styles.home}>
          <main className={styles.tabs}>
            {homeTabs.map((tab) => {
              const Tab = tabs[tab];
              return (
                opened.includes(tab) && (
                  <div key={tab} className={styles.tab} inert={tab !== currentTab}>
                    <Tab />
                  </div>
                )
              );
            })}
          </main>
          <HomeNavigationBar />
        </div>
      </Drawer>
    </CurrentHomePage>
  );
}
