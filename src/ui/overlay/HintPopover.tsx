import { type ReactNode, useRef } from "react";
import { TapOpacity } from "../controls/TapOpacity";
import { Icon } from "../theme/Icon";
import type { Placing } from "./AnchoredPanel";
import styles from "./HintPopover.module.css";
import { showPopover } from "./showPopover";

const placing: Placing = { side: "bottom-start", shift: [0, -24], fixed: true };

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
