/*
 * Shows one announcement as an overlay in the middle of the screen and reports what the user does
 * with it. The caller gets a promise that lasts as long as the overlay, while the buttons inside
 * close it themselves. The checkbox works apart from both buttons: it writes its setting at once,
 * and closing only reads it.
 */
import type { CSSProperties } from "react";
import type { MediaPopupConfig } from "../../../data/records/config/MediaPopupConfig";
import { services } from "../../../foundation/services";
import { readSetting, useSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { parseHexColor } from "../../../foundation/values/parseHexColor";
import { follow, targetOfPopup } from "../../../generation/tools/Target";
import { useTexts } from "../../../l10n/useTexts";
import { CheckMark } from "../../../ui/controls/CheckMark";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { showOverlay } from "../../../ui/overlay/showOverlay";
import { useOverlay } from "../../../ui/overlay/useOverlay";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import type { FeatureKind } from "./FeatureNews";
import styles from "./showNewFeaturePopup.module.css";

/**
 * The card's colour when the announcement brings none of its own.
 */
const cardColor = "#242424";

/** Shows a notice about a new feature, with a button that leads to it. Resolves when the notice is closed. */
export async function showNewFeaturePopup(kind: FeatureKind, popup: MediaPopupConfig): Promise<void> {
  // The kind becomes part of the event's name, so pictures report "new_image_feature_show" and
  // videos "new_video_feature_show".
  services.eventTracker.reportEvent(`new_${kind}_feature_show`);
  await showOverlay(<NewFeatureNotice popup={popup} />, {
    tag: "NewFeatureTag",
    place: "center",
    motion: "fade",
    mask: "#515151cc",
  });
}

function NewFeatureNotice({ popup }: { popup: MediaPopupConfig }) {
  const text = useTexts();
  const overlay = useOverlay();
  const { banner, bgColor, title, subTitle } = popup;
  function goOn() {
    // Without a link there is nowhere to go, so the tap does nothing and the notice stays open.
    if (!popup.jumpLink) return;
    // Closes before following the link, so that the target doesn't open beneath the notice.
    overlay.close();
    services.eventTracker.reportEvent("continue_click");
    follow(targetOfPopup(popup));
  }
  function close() {
    // Reads the setting at the moment of the tap, so a choice made in this very notice is
    // reported, as the text "true" or "false".
    services.eventTracker.reportEvent("close_click", { never_show: String(readSetting("notShowNewFeature")) });
    overlay.close();
  }
  // Reaches the stylesheet as the custom property "--card". The cast below is needed because
  // React's style type doesn't know such properties.
  const color = bgColor ? parseHexColor(bgColor, cardColor) : cardColor;
  return (
    <div className={styles.notice} style={{ "--card": color } as CSSProperties}>
      <div className={styles.banner}>
        {banner && <NetworkImageView url={banner} stretched fit="cover" placeholder={null} errorView={null} />}
      </div>
      <div className={styles.content}>
        <h2 className={styles.title}>
          <span dir="auto">{title}</span>
          <span className={styles.badge}>NEW</span>
        </h2>
        <p className={styles.description} dir="auto">
          {subTitle}
        </p>
        <DoNotShowAgainRow />
        <TapOpacity className={`${styles.button} ${styles.main}`} onTap={goOn}>
          {text("continueButton")}
        </TapOpacity>
        <TapOpacity className={styles.button} onTap={close}>
          {text("commonClose")}
        </TapOpacity>
      </div>
    </div>
  );
}

/**
 * The row keeps no state of its own: it draws the stored setting, and a tap stores the opposite. A
 * second tap therefore takes the choice back, and neither button has to confirm it.
 */
function DoNotShowAgainRow() {
  const text = useTexts();
  const isDeclined = useSetting("notShowNewFeature");
  return (
    <TapOpacity
      className={styles.decline}
      role="checkbox"
      aria-checked={isDeclined}
      onTap={() => writeSetting("notShowNewFeature", !isDeclined)}
    >
      <CheckMark checked={isDeclined} />
      <span>{text("dontRemindMeAgain")}</span>
    </TapOpacity>
  );
}
