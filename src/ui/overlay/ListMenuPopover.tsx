import { type ReactNode, useRef } from "react";
import { TapOpacity } from "../controls/TapOpacity";
import { Menu, type MenuItem, type MenuLabel } from "./Menu";
import { showPopover } from "./showPopover";

interface ListMenuPopoverProps {
  /** What the button is for, for a screen reader. */
  label: string;
  rows: readonly (MenuLabel & { onTap: () => void })[];
  /** What the button looks like. */
  children: ReactNode;
}

/** A button that opens a card with a few actions below itself, or above where there is more room. */
export function ListMenuPopover({ label, rows, children }: ListMenuPopoverProps) {
  const button = useRef<HTMLButtonElement>(null);
  const items = rows.flatMap<MenuItem>((row, index) => (index > 0 ? ["line", row] : [row]));
  return (
    <TapOpacity
      ref={button}
      ariaLabel={label}
      onTap={() => showPopover(button.current!, <Menu items={items} card />, { label })}
    >
      {children}
    </TapOpacity>
  );
}
