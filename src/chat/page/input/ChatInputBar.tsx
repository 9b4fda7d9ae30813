import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../ChatInputHost";
import styles from "./ChatInputBar.module.css";
import { InputActionSlot } from "./InputActionSlot";
import { KeyboardInputField } from "./KeyboardInputField";

interface ChatInputBarProps {
  host: ChatInputHost;
  onFocus: (() => void) | undefined;
}

export function ChatInputBar({ host, onFocus }: ChatInputBarProps) {
  const isAvailable = useNotifier(host, ({ botAvailable }) => botAvailable);
  return (
    <div className={styles.bar} inert={!isAvailable}>
      <KeyboardInputField host={host} onFocus={onFocus} />
      <InputActionSlot host={host} />
    </div>
  );
}
