import { type ReactNode, useRef } from "react";
import { TapOpacity } from "../controls/TapOpacity";
import { Icon } from "../theme/Icon";
import styles from "./HintPopover.module.css";
import type { Placing } from "./placePanel";
import { showPopover } from "./showPopover";

const placing: Placing = { panel: [-1, -1], anchor: [-1, 1], shift: [-24, 0], fixed: true };

interface HintPopoverProps {
  /** What the icon is about, for a screen reader. */
  label: string;
  /** The panel with the hint. */
  children: ReactNode;
}

/** A small question mark that opens a hint right below it. */
export function HintPopover({ label, children }: HintPopoverProps) {
  const icon = useRef<HTMLButtonElement>(null);
  return (
    <TapOpacity
      ref={icon}
      className={styles.icon}
      ariaLabel={label}
      onTap={() => showPopover(icon.current!, children, { placing, label })}
    >
      <Icon name="v3/line/hint" size={20} />
    </TapOpacity>
  );
}
