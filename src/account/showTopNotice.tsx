import { useTexts } from "../l10n/useTexts";
import { AppPillButton } from "../ui/controls/AppPillButton";
import { SizedAssetIcon } from "../ui/controls/SizedAssetIcon";
import { showOverlay } from "../ui/overlay/showOverlay";
import { useOverlay } from "../ui/overlay/useOverlay";
import { Icon } from "../ui/theme/Icon";
import type { IconName } from "../ui/theme/icons";
import styles from "./showTopNotice.module.css";

interface TopNoticeProps {
  icon: IconName;
  message: string;
  action?: { readonly label: string; readonly onTap: () => unknown };
}

/** How long it stays, in ms: longer when there is something to decide. */
const [briefly, longer] = [4000, 10_000];

/** A card over the top bar for a few seconds. It leaves the page below, its keyboard and "back" alone. */
export function showTopNotice(notice: TopNoticeProps): void {
  const closeAfter = notice.action ? longer : briefly;
  void showOverlay(<TopNotice {...notice} />, { place: "top", touchThrough: true, closeAfter });
}

function TopNotice({ icon, message, action }: TopNoticeProps) {
  const text = useTexts();
  const overlay = useOverlay();
  const act = () => {
    overlay.close();
    action?.onTap();
  };
  return (
    <div className={styles.notice} role="status">
      <Icon name={icon} size={24} className={styles.icon} />
      <p className={styles.message}>{message}</p>
      {action && <AppPillButton label={action.label} size="small" onTap={act} />}
      <SizedAssetIcon
        name="v5/line/close"
        ariaLabel={text("commonClose")}
        iconSize={16}
        boxSize={40}
        onTap={() => overlay.close()}
      />
    </div>
  );
}
