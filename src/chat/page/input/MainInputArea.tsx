import type { MouseEvent } from "react";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { ChatInputBar } from "./ChatInputBar";
import { EditBanner } from "./EditBanner";
import { InputToolArea } from "./InputToolArea";
import styles from "./MainInputArea.module.css";
import { NewestPhotoChip } from "./NewestPhotoChip";

interface MainInputAreaProps {
  host: ChatInputHost;
  onFocus?: () => void;
  /** Offers short ways into a chat while nobody writes, as the home page does. */
  showsQuickRow?: boolean;
}

/** The lower edge of the chat and of the home page, from which questions are sent. */
export function MainInputArea({ host, onFocus, showsQuickRow = false }: MainInputAreaProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it takes no tap itself
    <div className={styles.area} data-lower-bar onMouseDown={keepFocus}>
      <NewestPhotoChip host={host} />
      <EditBanner input={host.input} />
      <InputToolArea host={host} showsQuickRow={showsQuickRow} />
      <ChatInputBar host={host} onFocus={onFocus} />
    </div>
  );
}

/** A tap on a button leaves the field and its keyboard as they are, so that nothing moves under the finger. */
function keepFocus(event: MouseEvent): void {
  if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault();
}
