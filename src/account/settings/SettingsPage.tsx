/*
 * Lays out the main settings list under the profile header, in three headed sections. Current
 * values come from hooks, so a row shows a new value once its setting changes, without any state
 * here. A tap pushes a page, opens a chooser or calls a service, and several rows wrap that action
 * in `reported` to send a usage event first. A long press on the voice or language row opens the
 * developer page.
 */
import { useHomePageMode } from "../../data/homePageMode";
import { clientLocales } from "../../foundation/device/clientLocale";
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { pages } from "../../ui/pages/pages";
import { shareLinkWithWord } from "../../ui/shareLinkWithWord";
import { appDownloadAddress } from "../../ui/web/appDownloadAddress";
import { openFeedback } from "../../ui/web/openFeedback";
import { openDeveloperPage } from "../openDeveloperPage";
import { useAppLanguage } from "./appLanguage";
import { MessagingAppsRow } from "./MessagingAppsRow";
import styles from "./SettingsPage.module.css";
import { SettingsProfileHeader } from "./SettingsProfileHeader";
import { themeModeOf } from "./themeModes";

/** Who is signed in, and the way to everything that can be set. */
export default function SettingsPage() {
  const text = useTexts();
  // `isAvailable` is read during rendering and isn't subscribed to here. The rating row therefore
  // appears or goes only when something else renders the page again.
  const { reviewPromptManager } = services;
  // Any mode other than "simple" is labelled as the advanced one.
  const homePageMode = useHomePageMode();
  // The raw stored value. `themeModeOf` turns it into a label and falls back to the system's
  // scheme for a value it doesn't know.
  const themeMode = useSetting("systemMode");
  // Shown in its row just as it is stored, without translation.
  const voice = useSetting("chatVoiceName");
  // A key of `clientLocales` in the normal case. The row still copes with a stored language that
  // the list lacks, and then shows the text for "unknown".
  const language = useAppLanguage();
  // Stays true until the memory row is tapped: `openMemory` writes false, and the dot goes with
  // the setting.
  const hasMemoryDot = useSetting("redDotTessorMemory");
  return (
    <AppPageFrame top={<TopBar />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.scroller}>
        <div className={styles.column}>
          <SettingsProfileHeader />
          <SectionHeading text={text("settingsGeneral")} />
          <SettingsRow
            title={text("chatSettings")}
            icon="v5/line/message-dots"
            onTap={() => pages.push("/home/chat_settings")}
          />
          <SettingsRow
            title={text("homepageMode")}
            icon="v5/line/plus_star"
            value={text(homePageMode === "simple" ? "homepageSimplified" : "homepageAdvanced")}
            onTap={() => services.chooseHomePageMode()}
          />
          <SettingsRow
            title={text("colorScheme")}
            icon="v5/line/moon"
            value={text(themeModeOf(themeMode).label)}
            onTap={() => pages.push("/home/settings_theme_mode")}
          />
          <SettingsRow
            title={text("voice")}
            icon="v5/line/recording"
            value={voice}
            onTap={() => pages.push("/select_voice", { scene: "settingPage" })}
            onLongPress={openDeveloperPage}
          />
          <SettingsRow
            title={text("commonLanguage")}
            icon="v5/line/language"
            value={clientLocales[language] ?? text("unknown")}
            onTap={reported("settings_language_click", () => pages.push("/home/settings_language"))}
            onLongPress={openDeveloperPage}
          />
          <SectionHeading text={text("settingsFeatures")} />
          <MessagingAppsRow />
          <SettingsRow
            title={text("memory")}
            icon="v5/line/memory"
            dot={hasMemoryDot}
            onTap={reported("settings_tessor_memory_click", openMemory)}
          />
          <SettingsRow
            title={text("browserSettings")}
            icon="v5/line/browser"
            onTap={reported("settings_browser_click", () => pages.push("/home/settings_browser"))}
          />
          <SectionHeading text={text("helpAndFeedback")} />
          {reviewPromptManager.isAvailable && (
            <SettingsRow
              title={text("rateUs")}
              icon="v5/line/heart"
              onTap={reported("settings_rating_click", () => reviewPromptManager.openStoreListing())}
            />
          )}
          <SettingsRow
            title={text("shareTessor")}
            icon="v5/line/share_tessor"
            onTap={reported("settings_share_click", () => shareLinkWithWord(appDownloadAddress()))}
          />
          <SettingsRow
            title={text("contactUs")}
            icon="v5/line/mail"
            onTap={reported("settings_contact_click", openFeedback)}
          />
          <SettingsRow
            title={text("about")}
            icon="v5/line/about"
            onTap={reported("settings_about_click", () => pages.push("/home/settings_about"))}
          />
        </div>
      </div>
    </AppPageFrame>
  );
}

/**
 * Clears the dot and opens the page. Neither promise is awaited, so the page doesn't wait until
 * the setting is stored.
 */
function openMemory(): void {
  void writeSetting("redDotTessorMemory", false);
  void pages.push("/home/tessor_memory");
}

/**
 * Builds a tap handler and does nothing else yet, which is why it can be called during rendering.
 * For the about row, rendering only creates the function; a tap then reports
 * "settings_about_click" and pushes the page. Pass the action itself, not its result, or it would
 * run on every render.
 */
function reported(event: string, action: () => unknown): () => unknown {
  return () => {
    services.eventTracker.reportEvent(event);
    // The result is passed on, so a promise from the action reaches whoever calls the handler.
    return action();
  };
}
