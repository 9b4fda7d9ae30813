import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./ChatInputBar.module.css";
import { InputActionSlot } from "./InputActionSlot";
import { InputAttachButtons } from "./InputAttachButtons";
import { InputAttachmentRow } from "./InputAttachmentRow";
import { KeyboardInputField } from "./KeyboardInputField";
import { MentionedBotChip } from "./MentionedBotChip";
import { QuoteBar } from "./QuoteBar";

interface ChatInputBarProps {
  host: ChatInputHost;
  onFocus: (() => void) | undefined;
}

/** The next question with all that goes along, and what is done with it. */
export function ChatInputBar({ host, onFocus }: ChatInputBarProps) {
  const isAvailable = useNotifier(host, ({ bot }) => !bot?.deleted);
  const showsAttachButtons = useNotifier(host.input, ({ isAttaching }) => isAttaching);
  const hideAttachButtons = () => host.input.setAttaching(false);
  return (
    <div className={styles.bar} inert={!isAvailable}>
      <InputAttachmentRow host={host} />
      <QuoteBar input={host.input} />
      <MentionedBotChip input={host.input} />
      <div className={styles.row}>
        <InputAttachButtons host={host} isOpen={showsAttachButtons} onOpen={() => host.input.setAttaching(true)} />
        <KeyboardInputField
          host={host}
          onTap={hideAttachButtons}
          onFocus={() => {
            hideAttachButtons();
            onFocus?.();
          }}
        />
        <InputActionSlot host={host} />
      </div>
    </div>
  );
}
