import { type ReactNode, use } from "react";
import { showSelectableTextSheet } from "../controls/showSelectableTextSheet";
import { LongPressMenuFrame } from "../overlay/LongPressMenuFrame";
import { BlockOptions } from "./BlockOptions";
import { copyText } from "./copyText";
import { copyMenuItem, selectTextMenuItem } from "./menuItems";

interface BlockActionsProps {
  /** What the copy entry puts on the clipboard. */
  copied: () => string;
  /** What the user can select parts of. */
  selectable: () => string;
  children: ReactNode;
}

/** The long-press menu of code and tables. */
export function BlockActions({ copied, selectable, children }: BlockActionsProps) {
  const { blockActionsEnabled } = use(BlockOptions);
  const items = [
    copyMenuItem(() => copyText(copied())),
    "line",
    selectTextMenuItem(() => showSelectableTextSheet(selectable())),
  ] as const;
  return (
    <LongPressMenuFrame items={items} enabled={blockActionsEnabled}>
      {children}
    </LongPressMenuFrame>
  );
}
