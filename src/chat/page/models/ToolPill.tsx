import type { ReactNode } from "react";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./ToolPill.module.css";

interface ToolPillProps {
  icon: ReactNode;
  /** What is chosen. */
  label: string;
  /** What can be chosen, for a screen reader. */
  choiceOf: string;
  onTap: () => unknown;
}

/** Names a choice above the input. A tap opens the others. */
export function ToolPill({ icon, label, choiceOf, onTap }: ToolPillProps) {
  return (
    <TapOpacity
      className={styles.pill}
      ariaLabel={`${choiceOf}: ${label}`}
      aria-haspopup="dialog"
      throttle={200}
      onTap={onTap}
    >
      {icon}
      <span className={styles.label} dir="auto">
        {label}
      </span>
      <Icon name="v5/line/litte_arrow_down" size={16} />
    </TapOpacity>
  );
}
