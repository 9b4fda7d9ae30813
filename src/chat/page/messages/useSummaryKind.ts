import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { useMessageRowContext } from "./MessageRowContext";

export type SummaryKind = "page" | "document" | "video";

/** What an answer is about, if the service wrote it about something that the user was reading or watching. */
export function useSummaryKind(row: MessageItemViewModel): SummaryKind | undefined {
  const { isFileConversation } = useMessageRowContext();
  return useNotifier(row, ({ content }) => {
    if (content.type !== MessageType.qaText) return undefined;
    if (content.isReadEnhance) return isFileConversation ? "document" : "page";
    return content.isVideoSummary ? "video" : undefined;
  });
}
