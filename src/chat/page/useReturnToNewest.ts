import { useEffect } from "react";
import { usePage } from "../../ui/pages/usePage";
import type { ChatViewModel } from "../ChatViewModel";
import type { StickyBottom } from "./messages/StickyBottom";

/** What was said while another page covered the chat, as on the phone, comes into sight on the way back. */
export function useReturnToNewest({ messageList }: ChatViewModel, stickyBottom: StickyBottom): void {
  const page = usePage();
  useEffect(() => {
    let isCovered = false;
    let newest: string | undefined;
    return page.onTop.subscribe((isOnTop) => {
      const latest = messageList.shownIds.at(-1);
      if (isOnTop && isCovered && latest !== newest) stickyBottom.goToBottom();
      isCovered = !isOnTop;
      newest = latest;
    });
  }, [page, messageList, stickyBottom]);
}
