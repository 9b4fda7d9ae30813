import type { MessageItemViewModel } from "../../../chat/MessageItemViewModel";
import type { ImageMessageData, MessageData } from "../../../data/records/MessageContent";
import { MessageError } from "../../../data/records/MessageError";
import { messageDataInit, textMessageDataInit } from "../../../data/records/messageDataInit";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { MessageSender, MessageType } from "../../../foundation/enumerations";
import { MakeItMoreMessage } from "./makeItMoreCalls";

/** What a row of the conversation stores. `extra` is JSON: the service's answer, or the error in place of one. */
interface StoredStep {
  readonly type: MessageType;
  readonly content: MessageData;
  readonly extra?: string;
}

export function question(message: string, exampleSlug: string | undefined): StoredStep {
  const content = { ...textMessageDataInit({ sender: MessageSender.user, message }), exampleSlug };
  return { type: content.type, content };
}

/** An answer with its picture or, without a `message`, the place where the picture will appear. */
export function answer(taskId: string | undefined, message?: MakeItMoreMessage): StoredStep {
  const content: ImageMessageData = {
    ...messageDataInit(MessageType.qaImageResp, { sender: MessageSender.bot }),
    imageUrl: message?.imageUrl ?? "",
    message: message?.content ?? "",
    pending: message === undefined,
    imageTaskId: taskId,
  };
  return { type: content.type, content, extra: message && JSON.stringify(MakeItMoreMessage.write(message)) };
}

/** Stands in the place of a picture that never came. */
export function failedAnswer(error: MessageError): StoredStep {
  const content = textMessageDataInit({ sender: MessageSender.bot, message: "" });
  return { type: content.type, content, extra: JSON.stringify(MessageError.write(error)) };
}

export function pictureOf({ content }: MessageItemViewModel): string | undefined {
  return (content.type === MessageType.qaImageResp && content.imageUrl) || undefined;
}

/** The id of the step that is making this answer's picture, the first or a new one. Undefined when none is. */
export function awaitedStepOf({ content }: MessageItemViewModel): string | undefined {
  if (content.type !== MessageType.qaImageResp) return undefined;
  return content.pending ? content.imageTaskId : content.nextTaskId;
}

/** The same answer while a step makes a new picture for it. Without a step its picture stays for good. */
export function withNextStep({ content }: MessageItemViewModel, nextTaskId?: string): Pick<MessageEntity, "content"> {
  return { content: content.type === MessageType.qaImageResp ? { ...content, nextTaskId } : content };
}

export function exampleSlugOf({ content }: MessageItemViewModel): string | undefined {
  return content.type === MessageType.qaText ? content.exampleSlug : undefined;
}

/** An answer that brought no picture. */
export const isUnanswered = (row: MessageItemViewModel): boolean => !row.isFromUser && !pictureOf(row);

/** What a film can be made of: questions with their pictures. */
export function selectableMessages(rows: readonly MessageItemViewModel[]): readonly MessageItemViewModel[] {
  const hasPicture = (row: MessageItemViewModel | undefined) => row !== undefined && !isUnanswered(row);
  return rows.filter((row, index) => hasPicture(row) && (!row.isFromUser || hasPicture(rows[index + 1])));
}

/** Turns a stored row into the message that the service gets. */
export function toMakeItMoreMessage({ content, extra }: Pick<MessageEntity, "content" | "extra">): MakeItMoreMessage {
  if (content.type !== MessageType.qaImageResp) {
    return { role: "user", content: "message" in content ? content.message : "" };
  }
  const { imageUrl, imageTaskId: taskId, message } = content;
  const kept = extra ? MakeItMoreMessage.read(JSON.parse(extra)) : undefined;
  return { ...kept, role: "assistant", content: message, imageUrl, taskId };
}
