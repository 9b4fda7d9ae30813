/*
 * Shows a picture above a line of text where there is nothing to list, with a default picture if
 * none is given.
 */
import { Icon } from "../theme/Icon";
import type { IconName } from "../theme/icons";
import styles from "./EmptyStateView.module.css";

interface EmptyStateViewProps {
  text: string;
  picture?: IconName | undefined;
}

export function EmptyStateView({ text, picture = "v3/fill/empty" }: EmptyStateViewProps) {
  return (
    <div className={styles.view}>
      <Icon name={picture} size={100} height={120} />
      <p>{text}</p>
    </div>
  );
}
