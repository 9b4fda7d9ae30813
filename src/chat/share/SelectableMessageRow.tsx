/*
 * Shows one message that can be chosen, with its check mark and, where the selection allows it, a
 * button to edit a question. A click is caught on its way down, before the message's own links and
 * buttons get it, and becomes a toggle of the selection. The selection then notifies, and the row
 * reads its state anew.
 */
import { type MouseEvent, memo, useMemo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { CheckMark } from "../../ui/controls/CheckMark";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { ReplyReader } from "../../ui/reply/reading/ReplyReader";
import { spokenText } from "../../ui/reply/reading/spokenText";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { MessageRow } from "../page/messages/MessageRow";
import type { MessageSelection } from "./MessageSelection";
import styles from "./SelectableMessageRow.module.css";

interface SelectableMessageRowProps {
  id: string;
  selection: MessageSelection;
}

/**
 * A tap anywhere in a message chooses it or leaves it out. Only the title of a thought still folds it. The mark stands
 * beside the question, whose answer goes along.
 */
export const SelectableMessageRow = memo(function SelectableMessageRow({ id, selection }: SelectableMessageRowProps) {
  const text = useTexts();
  // Read through the selection, not the list, since an edit puts another view model in place of
  // this one.
  const row = useNotifier(selection, (selection) => selection.row(id));
  const isChosen = useNotifier(selection, (selection) => selection.isChosen(id));
  // Follows the message itself, so the checkbox is enabled once an answer is complete.
  const { isGenerating, isFromUser } = useNotifier(row, readState);
  const words = useMemo(() => beginningOf(row.text), [row.text]);
  const onTap = (event: MouseEvent) => {
    // The checkbox and the edit button handle their own clicks. If the checkbox's click went on
    // from here, `onChange` would no longer do the toggling, and the edit button would choose the
    // message instead of opening the dialog.
    if ((event.target as Element).closest(`.${styles.own}, [data-thought]`)) return;
    // Keeps a link in the message from opening. Stopping the event in the capture phase also keeps
    // it from handlers further down.
    event.preventDefault();
    event.stopPropagation();
    selection.toggle(id);
  };
  return (
    <div className={styles.row} data-chosen={isChosen || undefined} onClickCapture={onTap}>
      <input
        type="checkbox"
        className={`${styles.own} ${styles.box}`}
        checked={isChosen}
        disabled={isGenerating}
        aria-label={words || text("message")}
        onChange={() => selection.toggle(id)}
      />
      <span className={styles.mark}>{isFromUser && <CheckMark checked={isChosen} />}</span>
      <MessageRow row={row} isLast={false} />
      {selection.canEdit && isFromUser && (
        <div className={`${styles.own} ${styles.edit}`}>
          <SizedAssetIcon
            name="v5/line/edit"
            ariaLabel={text("editMenuItem")}
            iconSize={20}
            onTap={() => selection.edit(id)}
          />
        </div>
      )}
    </div>
  );
});

/** The first words of a message, without their marks. */
function beginningOf(text: string): string {
  // The label needs only a beginning, so at most 100 characters are parsed, however long the
  // answer is. Where nothing speakable comes out, the checkbox falls back to a general label.
  const blocks = new ReplyReader(true).read(text.slice(0, 100), true, false);
  return blocks.map(spokenText).join(" ");
}

/**
 * Stands outside the component, so each render hands `useNotifier` the same function.
 */
const readState = ({ isGenerating, isFromUser }: MessageItemViewModel) => ({ isGenerating, isFromUser });
