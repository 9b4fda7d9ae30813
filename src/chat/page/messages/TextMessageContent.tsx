/*
 * Sends the user's text to UserTextBubble and any other to AssistantTextContent, both with the
 * same props.
 */
import { AssistantTextContent } from "./AssistantTextContent";
import type { MessageContentProps } from "./messageContents";
import { UserTextBubble } from "./UserTextBubble";

export function TextMessageContent({ row, isLast }: MessageContentProps) {
  return row.isFromUser ? (
    <UserTextBubble row={row} isLast={isLast} />
  ) : (
    <AssistantTextContent row={row} isLast={isLast} />
  );
}
