/*
 * Draws a question's files as a strip and, if there are words, the usual bubble below it. Each has
 * its own long-press frame, since UserTextBubble makes its menu itself.
 */
import { useNotifier } from "../../../../foundation/useNotifier";
import { LongPressMenuFrame } from "../../../../ui/overlay/LongPressMenuFrame";
import { uploadOfMessage } from "../../../replies/page/uploadOfMessage";
import type { MessageContentProps } from "../messageContents";
import { UserTextBubble } from "../UserTextBubble";
import { useMessageMenu } from "../useMessageMenu";
import { AttachmentStrip } from "./AttachmentStrip";

/** A question with files. It needs no words. */
export function AttachmentMessageContent({ row, isLast }: MessageContentProps) {
  // Data may be missing or of a kind without files. Either gives an empty list, for which
  // AttachmentStrip draws nothing.
  const files = useNotifier(row, ({ data }) => (data && "fileInfos" in data ? data.fileInfos : []));
  const hasWords = useNotifier(row, ({ text }) => text !== "");
  const menu = useMessageMenu(row, isLast);
  return (
    <>
      <LongPressMenuFrame items={menu}>
        <AttachmentStrip files={files} upload={uploadOfMessage(row.id)} />
      </LongPressMenuFrame>
      {hasWords && <UserTextBubble row={row} isLast={isLast} />}
    </>
  );
}
