import { useTexts } from "../../l10n/useTexts";
import { BackButton } from "../controls/page/BackButton";
import { TapOpacity } from "../controls/TapOpacity";
import { Icon } from "../theme/Icon";
import styles from "./PictureActions.module.css";

interface PictureActionsProps {
  /** Both are called right in the tap, which the share sheet needs. */
  onSave: () => unknown;
  onShare: () => unknown;
}

/** What can be done with a picture that fills the screen. */
export function PictureActions({ onSave, onShare }: PictureActionsProps) {
  const text = useTexts();
  return (
    <div className={styles.actions}>
      <div className={`${styles.action} ${styles.close}`}>
        <BackButton icon="v3/line/close" />
      </div>
      <TapOpacity className={styles.action} ariaLabel={text("saveToDevice")} throttle={1} onTap={onSave}>
        <Icon name="v3/line/download" size={24} />
      </TapOpacity>
      <TapOpacity className={styles.action} ariaLabel={text("commonShare")} throttle={1} onTap={onShare}>
        <Icon name="v3/line/share" size={24} />
      </TapOpacity>
    </div>
  );
}
