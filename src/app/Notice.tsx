import { AppPillButton } from "../ui/controls/AppPillButton";
import { Icon } from "../ui/theme/Icon";
import { useLayerFocus } from "../ui/useLayerFocus";
import styles from "./Notice.module.css";

interface NoticeProps {
  message: string;
  button: string;
  onTap: () => unknown;
}

/** Stands in place of the whole app when that can't go on by itself. */
export function Notice({ message, button, onTap }: NoticeProps) {
  return (
    <main {...useLayerFocus(true)} className={styles.notice}>
      <Icon name="v3/logo/tessor_new" size={64} />
      <p className={styles.message}>{message}</p>
      <AppPillButton label={button} size="large" onTap={onTap} />
    </main>
  );
}
