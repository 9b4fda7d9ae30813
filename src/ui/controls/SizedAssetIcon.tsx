import { Icon } from "../theme/Icon";
import type { IconName } from "../theme/icons";
import styles from "./SizedAssetIcon.module.css";
import { TapOpacity } from "./TapOpacity";

interface SizedAssetIconProps {
  name: IconName;
  /** What a tap does, for a screen reader. */
  ariaLabel: string;
  onTap?: () => unknown;
  iconSize?: number;
  boxSize?: number;
  className?: string;
}

/** An icon that is its own button. */
export function SizedAssetIcon({
  name,
  ariaLabel,
  onTap,
  iconSize = 22,
  boxSize = 40,
  className = "",
}: SizedAssetIconProps) {
  return (
    <TapOpacity
      className={`${styles.box} ${className}`}
      style={{ minWidth: boxSize, minHeight: boxSize }}
      ariaLabel={ariaLabel}
      onTap={onTap}
    >
      <Icon name={name} size={iconSize} />
    </TapOpacity>
  );
}
