import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { InputToolRow } from "./InputToolRow";
import { QuickRow } from "./QuickRow";

interface InputToolAreaProps {
  host: ChatInputHost;
  /** Offers short ways into a chat while nobody writes. */
  showsQuickRow: boolean;
}

export function InputToolArea({ host, showsQuickRow }: InputToolAreaProps) {
  const isComposing = useNotifier(
    host.input,
    ({ isWriting, attachments, quoteText }) => isWriting || attachments.tasks.length > 0 || quoteText !== undefined,
  );
  return (
    <>
      {showsQuickRow && <QuickRow host={host} isShown={!isComposing} />}
      {(isComposing || !showsQuickRow) && <InputToolRow host={host} />}
    </>
  );
}
