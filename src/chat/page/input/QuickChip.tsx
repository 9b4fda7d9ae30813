/*
 * Draws a tappable chip with an icon before its label, and leaves what a tap does to the caller.
 */
import type { ReactNode } from "react";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import styles from "./QuickChip.module.css";

interface QuickChipProps {
  icon: ReactNode;
  label: string;
  onTap: () => unknown;
}

export function QuickChip({ icon, label, onTap }: QuickChipProps) {
  return (
    <TapOpacity className={styles.chip} onTap={onTap}>
      {icon}
      {label}
    </TapOpacity>
  );
}
