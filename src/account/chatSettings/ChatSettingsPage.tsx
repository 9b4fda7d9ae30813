/*
 * Lists the conversation settings, each in a card of its own. Vibration and sending by Enter are
 * switched right here, while the other three rows show the current value and lead to a page where
 * it is chosen. All values come from the stored settings, and the page keeps no copy of its own.
 */
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { pages } from "../../ui/pages/pages";
import { fontSizes, scrollModes } from "./chatChoices";
import { responseLanguageName } from "./orderResponseLanguages";

/** How conversations behave. Changes take effect at once. */
export default function ChatSettingsPage() {
  const text = useTexts();
  const vibrates = useSetting("enableHapticFeedback");
  const sendsByEnter = useSetting("sendByEnter");
  // This is the name that the service knows, not one to show. `responseLanguageName` translates it
  // and gives undefined for a name missing from the table, in which case the row reads "unknown".
  const language = useSetting("currentRespondLanguage");
  // The value doubles as a key: "large" finds "fontSizeLarge" in `fontSizes`, and `text` turns
  // that into the words shown. The scroll mode takes the same way through `scrollModes`.
  const fontSize = useSetting("chatFontSize");
  const scrollMode = useSetting("chatScrollSetting");

  // Unlike the switch for Enter, this one also reports the change as an event.
  function setVibrates(on: boolean) {
    // The event doesn't wait for the write to finish.
    void writeSetting("enableHapticFeedback", on);
    services.eventTracker.reportEvent("settings_haptic_feedback_switch_click", { to: on ? "on" : "off" });
  }
  return (
    <AppPageFrame top={<TopBar title={text("chatSettings")} />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow title={text("hapticFeedback")} on={vibrates} onChange={setVibrates} />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow
            title={text("sendByEnter")}
            detail={text("sendByEnterExplanation")}
            on={sendsByEnter}
            onChange={(on) => writeSetting("sendByEnter", on)}
          />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow
            title={text("respondLanguage")}
            value={responseLanguageName(language) ?? text("unknown")}
            onTap={() => pages.push("/home/chat_settings/respond_language")}
          />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow
            title={text("chatFontSize")}
            value={text(fontSizes[fontSize])}
            onTap={() => pages.push("/home/chat_settings/font_size")}
          />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow
            title={text("autoScroll")}
            value={text(scrollModes[scrollMode])}
            onTap={() => pages.push("/home/chat_settings/chat_scroll_setting")}
          />
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
