import { AppPillButton } from "../ui/controls/AppPillButton";
import { Icon } from "../ui/theme/Icon";
import { useLayerFocus } from "../ui/useLayerFocus";
import styles from "./Notice.module.css";

interface NoticeProps {
  message: string;
  button: string;
  onTap: () => unknown;
}

/** Shown instead of the whole app when it can't go on until the user taps the button. */
export function Notice({ message, button, onTap }: NoticeProps) {
  return (
    <main {...useLayerFocus(true)} className={styles.notice}>
      <Icon name="v3/logo/tessor_new" size={64} />
      <p className={styles.message}>{message}</p>
      <AppPillButton label={button} size="large" onTap={onTap} />
    </main>
  );
}
