import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import styles from "./WorkspaceAvatar.module.css";
import type { WorkspaceInfo } from "./WorkspaceInfo";

interface WorkspaceAvatarProps {
  workspace: WorkspaceInfo;
  size: number;
}

/** The workspace's picture. Without one, and until it has loaded, the initial of its name. */
export function WorkspaceAvatar({ workspace: { workspaceAvatar, workspaceName }, size }: WorkspaceAvatarProps) {
  const initial = <InitialsAvatar name={workspaceName} size={size} />;
  if (!workspaceAvatar) return initial;
  return (
    <NetworkImageView
      className={styles.picture}
      url={workspaceAvatar}
      width={size}
      height={size}
      fit="cover"
      placeholder={initial}
      errorView={initial}
    />
  );
}

const colors = ["#C17BF7", "#7B96F7", "#93D3F1", "#9E6FF1", "#7BF7C1"];

function InitialsAvatar({ name, size }: { name: string; size: number }) {
  // The first character picks the colour, so a name keeps its own: "Team" starts with code 84, and
  // 84 % 5 = 4 gives the last one. An empty name yields NaN, which becomes 0 and so the first
  // colour.
  const background = colors[(name.charCodeAt(0) || 0) % colors.length];
  return (
    <span className={styles.initial} style={{ width: size, height: size, fontSize: size * 0.55, background }}>
      {[...name][0]?.toUpperCase()}
    </span>
  );
}
