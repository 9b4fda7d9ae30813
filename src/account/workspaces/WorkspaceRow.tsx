/*
 * Draws one workspace as a tappable row with its avatar, name, type and a closing icon. The row
 * only displays what it is given: the caller decides which workspace is current and what a tap
 * does.
 */
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { WorkspaceAvatar } from "./WorkspaceAvatar";
import { type WorkspaceInfo, WorkspaceTypeEnum } from "./WorkspaceInfo";
import styles from "./WorkspaceRow.module.css";

interface WorkspaceRowProps {
  workspace: WorkspaceInfo;
  /**
   * Takes precedence over the lock: a current workspace that is locked shows the check mark, not
   * the lock.
   */
  isCurrent: boolean;
  /**
   * Also called for a current or locked workspace, as the row doesn't filter taps beyond
   * throttling them.
   */
  onTap: () => unknown;
}

export function WorkspaceRow({ workspace, isCurrent, onTap }: WorkspaceRowProps) {
  const text = useTexts();
  const { workspaceName, workspaceType, isLocked } = workspace;
  // Built while rendering because the labels depend on the app's language. A type without an entry
  // here is shown as the service's own word.
  const types: Readonly<Record<string, string>> = {
    [WorkspaceTypeEnum.personal]: text("teamPersonal"),
    [WorkspaceTypeEnum.team]: text("team"),
  };
  return (
    <TapOpacity
      className={`${styles.row} ${isCurrent ? styles.current : ""}`}
      aria-current={isCurrent || undefined}
      throttle={500}
      onTap={onTap}
    >
      <WorkspaceAvatar workspace={workspace} size={40} />
      <span className={styles.names}>
        <span className={styles.name} dir="auto">
          {workspaceName}
        </span>
        <span className={styles.type}>{types[workspaceType] ?? workspaceType}</span>
      </span>
      {isCurrent ? (
        <Icon name="v5/fill/check_circle_fill" size={20} className={styles.mark} />
      ) : (
        <Icon name={isLocked ? "v3/line/lock" : "v5/line/chevron-right"} size={20} className={styles.muted} />
      )}
    </TapOpacity>
  );
}
