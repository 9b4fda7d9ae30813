import type { ReactNode } from "react";
import { Icon } from "../../theme/Icon";
import type { IconName } from "../../theme/icons";
import { useLongPress } from "../../touch/useLongPress";
import { SwitchTrack } from "../Switch";
import { TapOpacity } from "../TapOpacity";
import styles from "./SettingsRow.module.css";

interface SettingsRowProps {
  title: string;
  /** Drawn at 20 px in the secondary colour; an element keeps its own size and colours. */
  icon?: IconName | ReactNode;
  /** The icon stands in a small box, as on the pages that edit something. */
  iconInBox?: boolean;
  /** Below the title. */
  detail?: ReactNode;
  /** At the end of the row, or below the title where there is no room for both. */
  value?: ReactNode;
  /** A red dot: there is something new behind this row. */
  dot?: boolean;
  /** With it the row is a switch: `onChange` instead of `onTap`. */
  on?: boolean;
  onChange?: (on: boolean) => unknown;
  /** Without it (and without `on`) the row only tells something. */
  onTap?: (() => unknown) | undefined;
  onLongPress?: (() => unknown) | undefined;
  /** In place of the arrow that a row has that can be tapped. `null` for nothing. */
  trailing?: ReactNode;
  /** Red: what it does can't be undone. */
  danger?: boolean;
  /** A row that is only its title, in the middle. */
  centered?: boolean;
  /** Ignores further taps for this many milliseconds, and while the promise of the last one is pending. */
  throttle?: number;
}

/** One line of a `SettingsCard`, or of a page: a setting with its value, a switch, or the way to another page. */
export function SettingsRow({
  title,
  icon,
  iconInBox = false,
  detail,
  value,
  dot = false,
  on,
  onChange,
  onTap,
  onLongPress,
  trailing,
  danger = false,
  centered = false,
  throttle,
}: SettingsRowProps) {
  const holding = useLongPress(() => onLongPress?.());
  const isSwitch = on !== undefined;
  const tap = isSwitch ? onChange && (() => onChange(!on)) : onTap;
  const arrow = tap && !centered ? <Icon name="v5/line/arrow_right" size={14} className={styles.arrow} /> : null;
  const className = `${styles.row} ${danger ? styles.danger : ""} ${centered ? styles.centered : ""}`;
  const content = (
    <>
      {icon && (
        <span className={iconInBox ? styles.box : styles.icon}>
          {typeof icon === "string" ? <Icon name={icon as IconName} size={20} /> : icon}
        </span>
      )}
      <span className={styles.texts}>
        <span className={styles.title}>{title}</span>
        {value !== undefined && <span className={styles.value}>{value}</span>}
        {detail !== undefined && <span className={styles.detail}>{detail}</span>}
      </span>
      {dot && <i className={styles.dot} />}
      {isSwitch ? <SwitchTrack on={on} /> : trailing === undefined ? arrow : trailing}
    </>
  );
  if (!tap && !isSwitch) return <div className={className}>{content}</div>;
  return (
    <TapOpacity
      {...(isSwitch && { role: "switch", "aria-checked": on })}
      {...(onLongPress && holding)}
      className={className}
      throttle={throttle}
      onTap={tap}
    >
      {content}
    </TapOpacity>
  );
}
