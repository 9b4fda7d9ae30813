/*
 * Draws the bar above the chat tab. Its menu button opens the drawer that the home page's view
 * model owns, and the avatar leads to the settings page. Both taps report an event before they
 * act.
 */
import { isDebugBuild } from "../../foundation/isDebugBuild";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { UserAvatar } from "../../ui/pictures/UserAvatar";
import { useLongPress } from "../../ui/touch/useLongPress";
import { uploadLogWithWord } from "../../ui/uploadLogWithWord";
import { useHomePage } from "./CurrentHomePage";
import styles from "./HomeBar.module.css";

/** The chat tab's bar, with the buttons for the earlier chats and for the settings. */
export function HomeBar() {
  const text = useTexts();
  const { drawer } = useHomePage();
  // A visitor gets no picture address, even if `userInfo` has one.
  const avatar = useNotifier(services.accountManager, ({ userInfo, isVisitorMode }) =>
    isVisitorMode ? undefined : userInfo.avatar,
  );
  // A long press on the avatar opens the developer pages in a debug build and starts a log upload
  // in others. It shares its element with the tap that opens the settings.
  const longPress = useLongPress(() => (isDebugBuild() ? pages.push("/dev") : uploadLogWithWord("manual")));
  function openDrawer() {
    services.eventTracker.reportEvent("chat_menu_history_click");
    drawer.open();
  }
  function openSettings() {
    services.eventTracker.reportEvent("settings_show");
    void pages.push("/home/home_profile");
  }
  return (
    <header className={styles.bar}>
      <SizedAssetIcon name="v5/line/nav_menu" ariaLabel={text("chatHistory")} iconSize={24} onTap={openDrawer} />
      <TapOpacity {...longPress} ariaLabel={text("account")} onTap={openSettings}>
        <UserAvatar url={avatar} size={32} />
      </TapOpacity>
    </header>
  );
}
