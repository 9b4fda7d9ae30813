import type { ComponentType } from "react";
import { MessageType } from "../../../foundation/enumerations";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { CompareAnswersRow } from "../compare/CompareAnswersRow";
import { AssistantTextContent } from "./AssistantTextContent";
import { AttachmentMessageContent } from "./attachments/AttachmentMessageContent";
import { DrawnPictures } from "./pictures/DrawnPictures";
import { ImageResultContent } from "./pictures/ImageResultContent";
import { UserTextBubble } from "./UserTextBubble";

export interface MessageContentProps {
  row: MessageItemViewModel;
  /** It is the newest message on the screen. */
  isLast: boolean;
}

/** What a row shows below its header, by the kind of its message. A kind that isn't here shows its text. */
const messageContents: Readonly<Partial<Record<number, ComponentType<MessageContentProps>>>> = {
  [MessageType.compare]: CompareAnswersRow,
  [MessageType.qaFileText]: AttachmentMessageContent,
  [MessageType.qaImageResp]: ImageResultContent,
  [MessageType.qaPhoto]: DrawnPictures,
};

export function messageContentOf({ content, isFromUser }: MessageItemViewModel): ComponentType<MessageContentProps> {
  return messageContents[content.type] ?? (isFromUser ? UserTextBubble : AssistantTextContent);
}
