import { flushSync } from "react-dom";
import { useTexts } from "../../../l10n/useTexts";
import { showSelectableTextSheet } from "../../../ui/controls/showSelectableTextSheet";
import type { MenuItem } from "../../../ui/overlay/Menu";
import { copyText } from "../../../ui/reply/copyText";
import { copyMenuItem, selectTextMenuItem } from "../../../ui/reply/menuItems";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { useChat } from "../CurrentChat";

/** What a long press on a message offers. */
export function useMessageMenu(row: MessageItemViewModel, isLast: boolean): readonly MenuItem[] {
  const text = useTexts();
  const chat = useChat();
  const menu: MenuItem[] = [
    copyMenuItem(() => copyText(row.text)),
    "line",
    selectTextMenuItem(() => showSelectableTextSheet(row.text)),
  ];
  const edit = () => {
    flushSync(() => {}); // below an open menu the input field can't take the focus
    chat.editMessage(row.id);
  };
  if (row.isFromUser) menu.push("line", { label: text("editMenuItem"), icon: "v5/line/edit", onTap: edit });
  if (isLast) {
    menu.push("line", { label: text("regenerate"), icon: "v3/line/refresh", onTap: () => chat.answerAgain() });
  }
  return menu;
}
