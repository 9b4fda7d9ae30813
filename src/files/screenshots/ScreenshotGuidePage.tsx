import { useEffect } from "react";
import { services } from "../../foundation/services";
import { TaggedText } from "../../l10n/TaggedText";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import { FrostedPlayButton } from "../../ui/video/FrostedPlayButton";
import styles from "./ScreenshotGuidePage.module.css";
import { ScreenshotGuideSteps } from "./ScreenshotGuideSteps";

const film = new URL("../../../assets/media/chatscreen.mp4", import.meta.url).href;

/** Leads through the installation of a shortcut that brings a picture of the screen into a chat. */
export default function ScreenshotGuidePage() {
  const text = useTexts();
  useEffect(() => services.eventTracker.reportEvent("chat_screenshot_guide_show"), []);
  return (
    <AppPageFrame top={<TopBar title={text("chatScreenshotInstall")} />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.content}>
        <TapOpacity
          className={styles.promotion}
          onTap={() => pages.push("/video_player", { assetPath: film, hideControls: true, looping: true })}
        >
          <span className={styles.words}>
            <strong className={styles.name}>ChatScreenshot</strong>
            <span className={styles.line}>
              <TaggedText message="chatScreenshotIntro" tags={{ b: (words) => <b>{words}</b> }} />
            </span>
          </span>
          <Icon name="v3/other/chat_screen_promotion_hand" size={112} className={styles.phone} />
          <span className={styles.play}>
            <FrostedPlayButton />
          </span>
        </TapOpacity>
        <ScreenshotGuideSteps />
      </div>
    </AppPageFrame>
  );
}
