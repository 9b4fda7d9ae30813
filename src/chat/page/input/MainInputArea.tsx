import type { ChatInputHost } from "../../ChatInputHost";
import { ChatInputBar } from "./ChatInputBar";
import { EditBanner } from "./EditBanner";
import styles from "./MainInputArea.module.css";

interface MainInputAreaProps {
  host: ChatInputHost;
  onFocus?: () => void;
}

/** The lower edge of the chat and of the home page, from which questions are sent. */
export function MainInputArea({ host, onFocus }: MainInputAreaProps) {
  return (
    <div className={styles.area}>
      <EditBanner host={host} />
      <ChatInputBar host={host} onFocus={onFocus} />
    </div>
  );
}
