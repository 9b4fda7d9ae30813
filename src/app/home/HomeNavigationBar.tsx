/*
 * Draws one button for each entry of `homeTabs` and marks the current one. A tap goes to the home
 * page's view model, whose notification then brings the new `currentTab` back here. A tab with an
 * entry in `home.news` also gets a mark while that news counts as marked.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { useLongPress } from "../../ui/touch/useLongPress";
import { useHomePage } from "./CurrentHomePage";
import styles from "./HomeNavigationBar.module.css";
import { type HomeTab, homeTabs } from "./HomeTab";
import type { FeatureNews } from "./news/FeatureNews";

/**
 * Indexed by tab name, so a tab added to `homeTabs` needs an entry here too.
 */
const items = {
  chat: { label: "chat", icon: "v5/icon/nav_message", selected: "v5/icon/nav_message_active" },
  image: { label: "imageDrawing", icon: "v5/icon/nav_image", selected: "v5/icon/nav_image_active" },
  video: { label: "videoTab", icon: "v5/icon/nav_video", selected: "v5/icon/nav_video_active" },
  explore: { label: "explore", icon: "v5/icon/nav_explore", selected: "v5/icon/nav_explore_active" },
} as const;

/** The buttons that open the tabs. A long press on the chat tab's button lets the user choose that tab's layout. */
export function HomeNavigationBar() {
  const text = useTexts();
  const home = useHomePage();
  const currentTab = useNotifier(home, ({ currentTab }) => currentTab);
  const chooseMode = useLongPress(() => services.chooseHomePageMode());
  // `switchHomeTab` returns early for the tab that is already open, but the click is reported on
  // each tap. On a real change the view model's "home_tab_show" comes before this
  // "home_tab_click".
  function select(tab: HomeTab) {
    home.switchHomeTab(tab);
    services.eventTracker.reportEvent("home_tab_click", { tab });
  }
  return (
    <nav className={styles.bar}>
      {homeTabs.map((tab) => (
        <TapOpacity
          key={tab}
          {...(tab === "chat" && chooseMode)}
          className={styles.item}
          ariaLabel={text(items[tab].label)}
          aria-describedby={`news-${tab}`}
          aria-current={tab === currentTab ? "page" : undefined}
          onTap={() => select(tab)}
        >
          <Icon name={tab === currentTab ? items[tab].selected : items[tab].icon} size={28} />
          {home.news[tab] && <NewsMark news={home.news[tab]} />}
        </TapOpacity>
      ))}
    </nav>
  );
}

/**
 * A component of its own, because a hook can't be called for only some of the tabs in the loop.
 * Its id is what the button's `aria-describedby` points to, so `news.kind` has to equal the tab's
 * name.
 */
function NewsMark({ news }: { news: FeatureNews }) {
  const isMarked = useNotifier(news, ({ isMarked }) => isMarked);
  return (
    isMarked && (
      <span id={`news-${news.kind}`} className={styles.mark}>
        NEW
      </span>
    )
  );
}
