import { useTexts } from "../../l10n/useTexts";
import { BackButton } from "../controls/page/BackButton";
import { TapOpacity } from "../controls/TapOpacity";
import { Icon } from "../theme/Icon";
import { saveImage, shareImage } from "./imageSharing";
import styles from "./PictureActions.module.css";

interface PictureActionsProps {
  /** A web address, or the path of one of the app's own files. */
  source: string;
  report: ((event: string) => void) | undefined;
}

/** What can be done with a picture that fills the screen. */
export function PictureActions({ source, report }: PictureActionsProps) {
  const text = useTexts();
  const save = () => {
    report?.("chat_photo_preview_save_click");
    return saveImage(source);
  };
  const share = () => {
    report?.("chat_photo_preview_share_click");
    return shareImage(source);
  };
  return (
    <div className={styles.actions}>
      <div className={`${styles.action} ${styles.close}`}>
        <BackButton icon="v3/line/close" />
      </div>
      <TapOpacity className={styles.action} ariaLabel={text("saveToDevice")} throttle={1} onTap={save}>
        <Icon name="v3/line/download" size={24} />
      </TapOpacity>
      <TapOpacity className={styles.action} ariaLabel={text("commonShare")} throttle={1} onTap={share}>
        <Icon name="v3/line/share" size={24} />
      </TapOpacity>
    </div>
  );
}
