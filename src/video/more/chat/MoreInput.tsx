/*
 * Shows the text field with one button beside it, which stops while a step is generating and sends
 * otherwise. The draft lives in the view model, not here, so each keystroke goes through
 * `setDraft` and comes back by `useNotifier`. Enter and the button share `send`, which leaves it
 * to the view model to accept or refuse the text.
 */
import { useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { GrowingTextField } from "../../../ui/controls/GrowingTextField";
import { isEnter } from "../../../ui/controls/isEnter";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import styles from "./MoreInput.module.css";

interface MoreInputProps {
  chat: MakeItMoreChatViewModel;
  onFocus: () => void;
}

/** Sends what is typed, and stops the step that is under way. */
export function MoreInput({ chat, onFocus }: MoreInputProps) {
  const text = useTexts();
  const field = useRef<HTMLTextAreaElement>(null);
  const draft = useNotifier(chat, ({ draft }) => draft);
  const generating = useNotifier(chat, ({ generating }) => generating);
  const isReady = useNotifier(chat, ({ isReady }) => isReady);
  const send = () => {
    // The draft is cleared only when the view model reports that it took the message, so a refused
    // text stays in the field. The result is returned because the button drops the focus only
    // after a successful send.
    const isSent = chat.send(draft);
    if (isSent) chat.setDraft("");
    return isSent;
  };
  return (
    <div className={styles.bar} data-generating={generating || undefined}>
      <GrowingTextField
        ref={field}
        className={styles.field}
        value={draft}
        maxLines={4}
        placeholder={text("message")}
        enterKeyHint="send"
        onChange={(typed) => chat.setDraft(typed)}
        onFocus={onFocus}
        onKeyDown={(event) => {
          // Shift+Enter passes through and makes a new line. For a plain Enter the default has to
          // be prevented, or the line break would land in the draft as well.
          if (!isEnter(event) || event.shiftKey) return;
          event.preventDefault();
          // The result is ignored here, so the field keeps its focus after Enter.
          send();
        }}
      />
      {generating ? (
        <SizedAssetIcon
          name="v5/line/pause"
          ariaLabel={text("stopAnswer")}
          iconSize={24}
          boxSize={44}
          onTap={() => chat.stopGeneration()}
        />
      ) : (
        <SizedAssetIcon
          className={styles.send}
          name="v5/fill/chat_send"
          ariaLabel={text("sendMessage")}
          iconSize={32}
          boxSize={44}
          onTap={isReady && draft.trim() ? () => send() && field.current?.blur() : undefined}
        />
      )}
    </div>
  );
}
