import { useNotifier } from "../../../../foundation/useNotifier";
import type { MessageContentProps } from "../messageContents";
import { UserTextBubble } from "../UserTextBubble";
import { AttachmentStrip } from "./AttachmentStrip";

/** A question with files. It needs no words. */
export function AttachmentMessageContent({ row, isLast }: MessageContentProps) {
  const files = useNotifier(row, ({ data }) => (data && "fileInfos" in data ? data.fileInfos : []));
  const hasWords = useNotifier(row, ({ text }) => text !== "");
  return (
    <>
      <AttachmentStrip files={files} />
      {hasWords && <UserTextBubble row={row} isLast={isLast} />}
    </>
  );
}
