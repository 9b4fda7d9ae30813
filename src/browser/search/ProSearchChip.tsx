/*
 * Draws the Pro chip as a pressed or unpressed button that follows the enableProSearch setting. It
 * doesn't write the setting: a tap gives a haptic tick and calls onTap, and the look changes once
 * the setting does.
 */
import { useSetting } from "../../foundation/storage/readSetting";
import { hapticImpact } from "../../platform/haptics";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./ProSearchChip.module.css";

/** Switches whether searches may take longer and find more. */
export function ProSearchChip({ onTap }: { onTap: () => void }) {
  const isOn = useSetting("enableProSearch");
  return (
    <TapOpacity
      className={styles.chip}
      aria-pressed={isOn}
      onTap={() => {
        hapticImpact("medium");
        onTap();
      }}
    >
      <span className={styles.circle}>
        <Icon name="v3/fill/star_func" size={14} />
      </span>
      Pro
    </TapOpacity>
  );
}
