import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../controls/AppPillButton";
import { SizedAssetIcon } from "../controls/SizedAssetIcon";
import { Spinner } from "../controls/Spinner";
import { Icon } from "../theme/Icon";
import type { IconName } from "../theme/icons";
import type { OverlayOptions } from "./OverlayEntry";
import { showOverlay } from "./showOverlay";
import styles from "./showTopNotice.module.css";
import { useOverlay } from "./useOverlay";

interface TopNoticeProps {
  /** Without one it turns: something is on its way. */
  icon?: IconName;
  message: string;
  action?: { readonly label: string; readonly onTap: () => unknown };
}

/** How long it stays, in ms: longer when there is something to decide. */
const [briefly, longer] = [4000, 10_000];

/** A card over the top bar for a few seconds. It leaves the page below and its keyboard alone. */
export function showTopNotice(
  notice: TopNoticeProps,
  options: Pick<OverlayOptions, "tag" | "takesBack" | "closeAfter"> = {},
): Promise<undefined> {
  const closeAfter = notice.action ? longer : briefly;
  return showOverlay(<TopNotice {...notice} />, { place: "top", touchThrough: true, closeAfter, ...options });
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
      {icon ? <Icon name={icon} size={24} className={styles.icon} /> : <Spinner size={20} stroke={2} />}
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
