import { Icon } from "../theme/Icon";
import styles from "./EmptyStateView.module.css";

export function EmptyStateView({ text }: { text: string }) {
  return (
    <div className={styles.view}>
      <Icon name="v3/fill/empty" size={100} height={120} />
      <p>{text}</p>
    </div>
  );
}
