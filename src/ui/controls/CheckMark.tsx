import { Icon } from "../theme/Icon";
import styles from "./CheckMark.module.css";

interface CheckMarkProps {
  checked: boolean;
  size?: number;
}

/** Only the mark. The row around it takes the taps and tells a screen reader what is checked. */
export function CheckMark({ checked, size = 20 }: CheckMarkProps) {
  return (
    <span className={`${styles.mark} ${checked ? styles.checked : ""}`}>
      <Icon name={checked ? "v3/fill/checked" : "v3/fill/unchecked"} size={size} />
    </span>
  );
}
