import { MessageType } from "../../foundation/enumerations";
import type { AgentStatusItem } from "./AgentStatusItem";
import type { CompareBotData } from "./ChatItemData";
import type { FileInfo } from "./FileInfo";
import type {
  AttachmentMessageData,
  CompareMessageData,
  MessageContent,
  MessageData,
  TextMessageData,
} from "./MessageContent";
import { MessageError } from "./MessageError";
import { messageDataInit } from "./messageDataInit";

export function agentStatusList({ agentStatus, agentStatuses }: TextMessageData): readonly AgentStatusItem[] {
  return agentStatuses ?? (agentStatus ? [agentStatus] : []);
}

/** In milliseconds since the epoch. */
export function createdAtOf({ co, localCreateAt }: MessageData): number {
  return co?.createdAt ?? localCreateAt;
}

export function comparePayloadOf({ content }: CompareMessageData): readonly CompareBotData[] {
  return content.comparePayload ?? [];
}

/** The same question with other files. */
export function withFileInfos(
  { sender, message, co }: AttachmentMessageData,
  fileInfos: readonly FileInfo[],
): AttachmentMessageData {
  return { ...messageDataInit(MessageType.qaFileText, { sender, co }), message, fileInfos };
}

/** The error that a message ended with: the content's own, else the one stored beside it. */
export function messageError(message: {
  readonly content: MessageContent;
  readonly extra?: string;
}): MessageError | undefined {
  const { content, extra } = message;
  if (content.type !== MessageType.unknown && content.error) return content.error;
  try {
    return extra === undefined ? undefined : MessageError.read(JSON.parse(extra));
  } catch {
    return undefined; // it can hold other things
  }
}
