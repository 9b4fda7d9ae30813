/*
 * Builds the menu of a message from the row, the chat and the row context. The hooks run first;
 * without `live` there is at most the selection of text, and otherwise items are pushed in the
 * order in which they appear. A last pass puts lines between them, and the ratings follow on
 * messages that aren't the user's.
 */
import { flushSync } from "react-dom";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { showSelectableTextSheet } from "../../../ui/controls/showSelectableTextSheet";
import type { MenuItem } from "../../../ui/overlay/Menu";
import { copyText } from "../../../ui/reply/copyText";
import { copyMenuItem, selectTextMenuItem } from "../../../ui/reply/menuItems";
import { spellOutArtifacts } from "../../artifacts/writtenArtifacts";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { shareConversation } from "../../share/openSharePage";
import { adjustmentMenu } from "../adjust/adjustmentMenu";
import { useMessageRowContext } from "./MessageRowContext";
import { useRatingItems } from "./useRatingItems";

/**
 * Takes the place of `readAloud` where there is no live chat, since the hook has to be called
 * either way. It never notifies.
 */
const silence = { subscribe: () => () => {}, itemId: undefined };

/** What a long press on a message offers. */
export function useMessageMenu(row: MessageItemViewModel, isLast: boolean): readonly MenuItem[] {
  const text = useTexts();
  const { live, isShared } = useMessageRowContext();
  const isGenerating = useNotifier(live?.chat ?? row, ({ isGenerating }) => isGenerating);
  const isReadAloud = useNotifier(live ? services.readAloud : silence, ({ itemId }) => itemId === row.id);
  const ratings = useRatingItems(live?.chat, row.id);
  const hasText = row.text !== "";
  // A function, so that the text is read and spelled out at the tap and not on each render.
  const copied = () => spellOutArtifacts(row.copiedText);
  const selectText = selectTextMenuItem(() => showSelectableTextSheet(copied()));
  // This return has to stay below the hooks, whose number may not change between renders.
  if (!live) return isShared && hasText ? [selectText] : [];
  const { chat } = live;
  const items: MenuItem[] = [];
  if (hasText) {
    items.push(
      copyMenuItem(() => copyText(copied())),
      selectText,
    );
  }
  const edit = () => {
    flushSync(() => {}); // below an open menu the input field can't take the focus
    chat.input.edit(row.data!);
  };
  if (row.isFromUser) items.push({ label: text("editMenuItem"), icon: "v5/line/edit", onTap: edit });
  const quote = () => chat.input.setQuote(copied());
  const answersInWords = !chat.isImageBot; // what draws reads nothing but the question itself
  if (hasText && answersInWords) items.push({ label: text("quote"), icon: "v5/fill/message_quote", onTap: quote });
  // Answering again is offered on the last message only, and not while an answer is being
  // generated.
  if (isLast && !isGenerating && answersInWords) {
    items.push(
      { label: text("regenerate"), icon: "v3/line/refresh", onTap: () => chat.answerAgain() },
      adjustmentMenu(chat),
    );
  }
  if (hasText && !row.isFromUser) {
    const read = () => services.readAloud.toggle(chat, row.id, row.copiedText);
    items.push("gap", { label: text(isReadAloud ? "stopReading" : "speak"), icon: "v5/line/volume_max", onTap: read });
  }
  items.push({ label: text("share"), icon: "v5/line/share", onTap: () => shareConversation(chat) });
  // A line goes before each item except the first, a gap, and whatever follows a gap. Copy,
  // select, gap, speak, share becomes copy, line, select, gap, speak, line, share.
  const menu = items.flatMap<MenuItem>((item, index) =>
    index === 0 || item === "gap" || items[index - 1] === "gap" ? item : ["line", item],
  );
  // The ratings are added after that pass, so they get no lines from it.
  return row.isFromUser ? menu : [...menu, ...ratings];
}
