/*
 * Draws an icon as a button. The label isn't drawn here but goes to `ariaLabel`, as the icon alone
 * has no words.
 */
import { Icon } from "../../theme/Icon";
import type { IconName } from "../../theme/icons";
import { TapOpacity } from "../TapOpacity";
import styles from "./SwipeAction.module.css";

interface SwipeActionProps {
  icon: IconName;
  label: string;
  /**
   * Each of these is also looked up as a class in the stylesheet.
   */
  look: "brand" | "danger" | "dark";
  onTap: () => unknown;
}

/** One of the round buttons that a `SwipeRevealRow` reveals. */
export function SwipeAction({ icon, label, look, onTap }: SwipeActionProps) {
  return (
    <TapOpacity className={`${styles.action} ${styles[look]}`} ariaLabel={label} onTap={onTap}>
      <Icon name={icon} size={20} />
    </TapOpacity>
  );
}
