/*
 * Ties a growing text field to the input's state: what is typed goes to setText and comes back as
 * the field's value, while setWriting follows typing, taps, focus and blur. The input also gets a
 * handle to focus and blur the element, so that its callers can move the keyboard without holding
 * the element themselves.
 */
import { type KeyboardEvent, useEffect, useRef } from "react";
import { noteLatestPhoto } from "../../../foundation/pictures/latestPhoto";
import { useSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { GrowingTextField } from "../../../ui/controls/GrowingTextField";
import { isEnter } from "../../../ui/controls/isEnter";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./KeyboardInputField.module.css";
import { useLeaveWithKeyboard } from "./useLeaveWithKeyboard";
import { useSmoothHeight } from "./useSmoothHeight";

interface KeyboardInputFieldProps {
  host: ChatInputHost;
  /** Also where the user is in the field already. */
  onTap: () => void;
  onFocus: () => void;
}

export function KeyboardInputField({ host, onTap, onFocus }: KeyboardInputFieldProps) {
  const text = useTexts();
  const { input } = host;
  const typed = useNotifier(input, ({ text }) => text);
  const isAvailable = useNotifier(host, ({ bot }) => !bot?.deleted);
  const isGenerating = useNotifier(host, ({ isGenerating }) => isGenerating);
  const sendsByEnter = useSetting("sendByEnter");
  const field = useRef<HTMLTextAreaElement>(null);

  useSmoothHeight(field, typed);
  useLeaveWithKeyboard(input);

  // What attachField returns serves as the effect's cleanup when the input changes or the field
  // goes.
  useEffect(
    () =>
      input.attachField({
        focus: () => field.current!.focus({ preventScroll: true }),
        // The page takes the focus: when it is on top again, it gives it back to the element that had it last.
        blur() {
          // Leaves the focus alone if it is elsewhere. Otherwise the field needs an ancestor with
          // a tabindex, since the result of closest is used unchecked.
          const { current } = field;
          if (document.activeElement === current) current!.closest<HTMLElement>("[tabindex]")!.focus();
        },
      }),
    [input],
  );

  function onKeyDown(event: KeyboardEvent) {
    // With the setting off, or with Shift held, the key keeps its default and begins a new line.
    if (!sendsByEnter || !isEnter(event) || event.shiftKey) return;
    // Otherwise the key would put a line break into the field as well.
    event.preventDefault();
    host.sendInputText(typed);
  }

  return (
    <GrowingTextField
      ref={field}
      className={`${styles.field} ${isGenerating ? styles.waiting : ""}`}
      value={typed}
      onChange={(text) => {
        input.setWriting(true);
        input.setText(text);
      }}
      maxLines={4}
      placeholder={isAvailable ? text("message") : text("botDeleted")}
      enterKeyHint={sendsByEnter ? "send" : "enter"}
      autoCapitalize="none"
      onKeyDown={onKeyDown}
      onClick={() => {
        input.setWriting(true);
        onTap();
      }}
      onFocus={() => {
        // Focus that a script gives without a recent tap or key press doesn't count as writing.
        if (navigator.userActivation.isActive) input.setWriting(true);
        onFocus();
      }}
      onBlur={() => input.setWriting(false)}
      onPaste={({ clipboardData }) => {
        // Only the first image among the pasted files is noted. The default isn't prevented, so
        // pasted text still lands in the field.
        const picture = [...clipboardData.files].find(({ type }) => type.startsWith("image/"));
        if (picture) noteLatestPhoto(picture);
      }}
    />
  );
}
