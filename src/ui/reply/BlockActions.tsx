import { type ReactNode, type SyntheticEvent, use } from "react";
import { showSelectableTextSheet } from "../controls/showSelectableTextSheet";
import { LongPressMenuFrame } from "../overlay/LongPressMenuFrame";
import { copyText } from "./copyText";
import { copyMenuItem, selectTextMenuItem } from "./menuItems";
import { ReplyOptions } from "./ReplyOptions";

interface BlockActionsProps {
  /** What the copy entry puts on the clipboard. */
  copied: () => string;
  /** What the user can select parts of. */
  selectable: () => string;
  children: ReactNode;
}

/** The long-press menu of code and tables. The message around them has its own, which then stays closed. */
export function BlockActions({ copied, selectable, children }: BlockActionsProps) {
  const { blockActionsEnabled } = use(ReplyOptions);
  const keepFromMessage = (event: SyntheticEvent) => blockActionsEnabled && event.stopPropagation();
  const items = [
    copyMenuItem(() => copyText(copied())),
    "line",
    selectTextMenuItem(() => showSelectableTextSheet(selectable())),
  ] as const;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps events from others
    <div onPointerDown={keepFromMessage} onContextMenu={keepFromMessage}>
      <LongPressMenuFrame items={items} enabled={blockActionsEnabled}>
        {children}
      </LongPressMenuFrame>
    </div>
  );
}
