import { Icon } from "../theme/Icon";
import styles from "./FrostedPlayButton.module.css";

/** The round mark on a video that stands still. What it lies on is tapped. */
export function FrostedPlayButton() {
  return (
    <span className={styles.button}>
      <Icon name="v3/fill/play" size={28} />
    </span>
  );
}
