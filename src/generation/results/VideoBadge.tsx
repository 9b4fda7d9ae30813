import { Icon } from "../../ui/theme/Icon";
import styles from "./VideoBadge.module.css";

/** Marks a still picture that stands for a video, in the corner of its box. */
export function VideoBadge() {
  return (
    <span className={styles.badge}>
      <Icon name="v5/fill/video_flag" size={10} />
    </span>
  );
}
