import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { InputToolRow } from "./InputToolRow";
import { QuickRow } from "./QuickRow";

interface InputToolAreaProps {
  host: ChatInputHost;
  /** Offers short ways into a chat while nobody writes. */
  showsQuickRow: boolean;
}

/** Nothing here takes a tap while the user speaks: it could lead to another chat in the middle of a sentence. */
export function InputToolArea({ host, showsQuickRow }: InputToolAreaProps) {
  const isDictating = useNotifier(host.input, ({ dictation }) => dictation !== undefined);
  const isComposing = useNotifier(
    host.input,
    ({ isWriting, attachments, quoteText }) => isWriting || attachments.tasks.length > 0 || quoteText !== undefined,
  );
  return (
    <>
      {showsQuickRow && <QuickRow host={host} isShown={!isComposing && !isDictating} />}
      {(isComposing || !showsQuickRow) && !isDictating && <InputToolRow host={host} />}
    </>
  );
}
