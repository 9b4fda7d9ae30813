import type { ReactNode } from "react";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./PickerOption.module.css";

interface PickerOptionProps {
  icon: ReactNode;
  name: string;
  /** Below the name. */
  detail?: string;
  badge?: string | undefined;
  chosen: boolean;
  /** Also called for the one that is chosen already. */
  onTap: () => unknown;
  /** A button of its own at the end. */
  action?: ReactNode;
}

/** One model or knowledge source among others. */
export function PickerOption({ icon, name, detail, badge, chosen, onTap, action }: PickerOptionProps) {
  return (
    <div className={`${styles.option} ${chosen ? styles.chosen : ""}`}>
      <TapOpacity role="radio" aria-checked={chosen} className={styles.choice} throttle={200} onTap={onTap}>
        {icon}
        <span className={styles.texts} dir="auto">
          <span className={detail === undefined ? styles.name : styles.title}>{name}</span>
          {detail && <span className={styles.detail}>{detail}</span>}
        </span>
        {badge && <span className={styles.badge}>{badge}</span>}
        {chosen && <Icon name="v3/line/check" size={20} />}
      </TapOpacity>
      {action}
    </div>
  );
}
