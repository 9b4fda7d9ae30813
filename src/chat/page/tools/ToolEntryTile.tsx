import { SwitchTrack } from "../../../ui/controls/Switch";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { IconName } from "../../../ui/theme/icons";
import styles from "./ToolEntryTile.module.css";

interface ToolEntryTileProps {
  title: string;
  subtitle: string;
  icon: IconName;
  /** Of the icon and its box. */
  tint?: "violet" | "blue";
  /** With it the entry is a switch. */
  on?: boolean;
  /** There is something new behind it. */
  dot?: boolean;
  onTap: () => unknown;
}

/** One entry of the chat's tools. */
export function ToolEntryTile({ title, subtitle, icon, tint, on, dot = false, onTap }: ToolEntryTileProps) {
  const isSwitch = on !== undefined;
  return (
    <TapOpacity className={styles.tile} {...(isSwitch && { role: "switch", "aria-checked": on })} onTap={onTap}>
      <span className={`${styles.icon} ${tint ? styles[tint] : ""} ${dot ? styles.new : ""}`}>
        <Icon name={icon} size={25} />
      </span>
      <span className={styles.texts}>
        <span className={styles.title}>{title}</span>
        <span className={styles.subtitle}>{subtitle}</span>
      </span>
      {isSwitch && <SwitchTrack on={on} />}
    </TapOpacity>
  );
}
