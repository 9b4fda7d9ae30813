import { useEffect, useRef } from "react";
import { MessageType } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { usePage } from "../../ui/pages/usePage";
import type { ChatViewModel } from "../ChatViewModel";

/** Has each answer read aloud once it is complete, if the user wants that and sees the chat. */
export function useAutomaticReading(chat: ChatViewModel): void {
  const page = usePage();
  const isGenerating = useNotifier(chat, ({ isGenerating }) => isGenerating);
  const wasGenerating = useRef(false);
  useEffect(() => {
    const isComplete = wasGenerating.current && !isGenerating;
    wasGenerating.current = isGenerating;
    const { replyId } = chat;
    const answer = chat.messageList.shownItems.at(-1);
    if (!isComplete || !page.onTop.value || !answer || answer.error) return;
    // Each part's id begins with the reply's. The user may have turned to an older version meanwhile.
    if (!replyId || !answer.id.startsWith(replyId)) return;
    if (answer.content.type !== MessageType.qaText || !answer.text) return;
    services.readAloud.readByItself(chat, answer.id, answer.copiedText);
  }, [chat, page, isGenerating]);
}
