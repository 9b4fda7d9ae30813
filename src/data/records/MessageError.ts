import { integer, type RecordOf, record, text } from "../../foundation/record";

export const MessageError = record("MessageError", { code: integer, msg: text });
export type MessageError = RecordOf<typeof MessageError>;

/** The codes that the app itself gives. They are negative, unlike the service's. */
export const OwnErrorCode = {
  /** The user stopped the reply, or left it. */
  stopped: -200,
  /** The service has an error in place of the conversation's last message. */
  keptByService: -233,
  streamFailed: -234,
  attachmentFailed: -235,
} as const;
