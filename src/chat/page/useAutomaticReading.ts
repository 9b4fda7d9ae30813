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
    const answer = chat.messageList.shownItems.at(-1);
    if (!isComplete || !page.onTop.value || !answer || answer.error) return;
    if (!answer.id.startsWith(chat.replyId!)) return; // the user has turned to an older version meanwhile
    if (answer.content.type !== MessageType.qaText || !answer.text) return;
    services.readAloud.readByItself(chat, answer.id, answer.copiedText);
  }, [chat, page, isGenerating]);
}
