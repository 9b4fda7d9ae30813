/*
 * Lays out the chat tab as a bar, a middle part that depends on the chosen home page mode, and the
 * input for a new chat. The input works on the `chat` view model of the home page, so what other
 * code posts to that page arrives in this same input.
 */
import { MainInputArea } from "../../chat/page/input/MainInputArea";
import { useHomePageMode } from "../../data/homePageMode";
import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../../ui/theme/Icon";
import { useHomePage } from "./CurrentHomePage";
import { HomeBar } from "./HomeBar";
import styles from "./HomeChatTab.module.css";
import { HomeBannerStrip } from "./sections/HomeBannerStrip";
import { HomeImageToolSection } from "./sections/HomeImageToolSection";
import { HomeToolStrip } from "./sections/HomeToolStrip";
import { PopularBotsSection } from "./sections/PopularBotsSection";

/** The input for a new chat, below a greeting (simple layout) or what the service offers (complete layout). */
export function HomeChatTab() {
  const { chat } = useHomePage();
  // Any mode but "simple" gets the complete layout. The same value also picks the CSS class, so
  // layout and styling change together.
  const mode = useHomePageMode();
  return (
    <div className={`${styles.tab} ${mode === "simple" ? styles.simple : ""}`}>
      <HomeBar />
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: it only closes the keyboard */}
      <div className={styles.content} onClick={() => chat.input.unfocusInput()}>
        {mode === "simple" ? <SimpleHomeLayout /> : <CompleteHomeLayout />}
      </div>
      <MainInputArea host={chat} showsQuickRow />
    </div>
  );
}

function SimpleHomeLayout() {
  const text = useTexts();
  return (
    <div className={styles.greeting}>
      <Icon name="v3/logo/tessor_new" size={56} />
      <h1 className={styles.headline}>{text("howCanIHelp")}</h1>
    </div>
  );
}

/**
 * Each section here takes no props and finds its own content.
 */
function CompleteHomeLayout() {
  return (
    <div className={styles.sections}>
      <HomeBannerStrip />
      <HomeToolStrip />
      <HomeImageToolSection />
      <PopularBotsSection />
    </div>
  );
}
