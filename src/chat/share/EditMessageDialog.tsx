/*
 * Lets the user rewrite a message in a confirm dialog and resolves to the new words. One stream,
 * `edited`, holds the text: the field writes to it, and the confirm button is enabled or disabled
 * by it. The message itself isn't changed here; that is up to the caller.
 */
import { UnsentText } from "../../data/UnsentText";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import styles from "./EditMessageDialog.module.css";

/** Asks for other words for a message. Returns undefined when there shall be none. */
export async function showEditMessageDialog(message: MessageItemViewModel): Promise<string | undefined> {
  // The key names the conversation and the message, so texts for different messages stay apart.
  const edited = new UnsentText(`chat/${message.conversationId}/message/${message.id}`, message.text);
  const canConfirm = new ValueStream(edited.value !== "");
  // Follows each change, so emptying the field, by typing or with the clear button, turns
  // confirming off until there is text again.
  edited.subscribe((latest) => canConfirm.set(latest !== ""));
  const isConfirmed = await showConfirmDialog({
    title: text("editMenuItem"),
    children: <EditMessageDialog edited={edited} />,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled: canConfirm,
  });
  edited.forget();
  // The value is read after `forget()`, which therefore has to leave it in place.
  return isConfirmed && edited.value;
}

function EditMessageDialog({ edited }: { edited: ValueStream<string> }) {
  const text = useTexts();
  // The field is controlled: what it shows comes back from the stream, so the clear button needs
  // only to set the stream to "".
  const message = useNotifier(edited);
  return (
    <div className={styles.box}>
      <GrowingTextField
        className={styles.field}
        value={message}
        aria-label={text("message")}
        autoFocus
        onFocus={({ currentTarget }) => currentTarget.select()}
        onChange={(latest) => edited.set(latest)}
      />
      {message && (
        <SizedAssetIcon
          name="v3/fill/close_circle"
          ariaLabel={text("commonClear")}
          iconSize={24}
          onTap={() => edited.set("")}
        />
      )}
    </div>
  );
}
