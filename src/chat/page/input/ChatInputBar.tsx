/*
 * Stacks the attachments, the quote and the mentioned bot above one row, which holds either the
 * dictation panel or the attach buttons with the text field, and the action slot at its end. The
 * state lives in host.input; the bar chooses between typing and dictating by it and opens or
 * closes the attach buttons there. On mounting, and whenever the unsent questions notify, it also
 * tries to resume a dictation.
 */
import { useEffect } from "react";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { cancelText } from "../../../l10n/texts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { resumeDictation } from "../../input/dictate";
import styles from "./ChatInputBar.module.css";
import { DictationPanel } from "./DictationPanel";
import { InputActionSlot } from "./InputActionSlot";
import { InputAttachButtons } from "./InputAttachButtons";
import { InputAttachmentRow } from "./InputAttachmentRow";
import { KeyboardInputField } from "./KeyboardInputField";
import { MentionedBotChip } from "./MentionedBotChip";
import { QuoteBar } from "./QuoteBar";
import { VoiceInputLanguageSwitch } from "./VoiceInputLanguageSwitch";

interface ChatInputBarProps {
  host: ChatInputHost;
  onFocus: (() => void) | undefined;
}

/** The next question with all that goes along, and what is done with it. */
export function ChatInputBar({ host, onFocus }: ChatInputBarProps) {
  const isAvailable = useNotifier(host, ({ bot }) => !bot?.deleted);
  // A deleted bot makes the bar inert only once the field is empty: with "Hi" left in it, the bar
  // still takes taps.
  const isWritten = useNotifier(host.input, ({ text }) => text !== ""); // and can still be copied
  const showsAttachButtons = useNotifier(host.input, ({ isAttaching }) => isAttaching);
  const dictation = useNotifier(host.input, ({ dictation }) => dictation);
  useEffect(() => {
    const resume = () => void resumeDictation(host.input);
    resume();
    return services.unsentQuestions.subscribe(resume); // another chat may have been left with something for this one
  }, [host.input]);
  // Runs on tap as well as on focus, since a tap into a field that has the focus already brings no
  // focus event.
  const hideAttachButtons = () => host.input.setAttaching(false);
  return (
    <div className={styles.bar} inert={!isAvailable && !isWritten}>
      <InputAttachmentRow host={host} />
      <QuoteBar input={host.input} />
      <MentionedBotChip input={host.input} />
      <div className={styles.row}>
        {dictation ? (
          <>
            <SizedAssetIcon
              className={styles.drop}
              name="v5/line/close_circle_outlined"
              ariaLabel={cancelText()}
              iconSize={24}
              onTap={() => {
                // The text field isn't drawn while there is a dictation, so that has to go before
                // the keyboard is asked for.
                dictation.drop();
                host.input.tryShowKeyboard();
              }}
            />
            <DictationPanel dictation={dictation} />
          </>
        ) : (
          <>
            <InputAttachButtons host={host} isOpen={showsAttachButtons} onOpen={() => host.input.setAttaching(true)} />
            <KeyboardInputField
              host={host}
              onTap={hideAttachButtons}
              onFocus={() => {
                hideAttachButtons();
                onFocus?.();
              }}
            />
          </>
        )}
        <InputActionSlot host={host} />
      </div>
      {dictation && <VoiceInputLanguageSwitch dictation={dictation} />}
    </div>
  );
}
