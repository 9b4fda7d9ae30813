import { integer, text as plainText, type RecordOf, record } from "../../foundation/record";
import { networkErrorText, text } from "../../l10n/texts";

export const MessageError = record("MessageError", { code: integer, msg: plainText });
export type MessageError = RecordOf<typeof MessageError>;

/** The codes that the app itself gives. They are negative, unlike the service's. */
export const OwnErrorCode = {
  /** The user stopped the reply, or left it. */
  stopped: -200,
  /** The app ended while the reply was being written. The service may have the rest. */
  abandoned: -201,
  /** The service has an error in place of a message. */
  keptByService: -233,
  streamFailed: -234,
  /** The question's attachment didn't reach the service. */
  attachmentFailed: -235,
} as const;

export const stopError = (code: number = OwnErrorCode.stopped): MessageError => ({
  code,
  msg: text("canceledWhileTexting"),
});
export const isStop = (error: MessageError | undefined): boolean =>
  error?.code === OwnErrorCode.stopped || error?.code === OwnErrorCode.abandoned;

/** The connection failed, or the reply was cut off. */
export const streamError = (): MessageError => ({ code: OwnErrorCode.streamFailed, msg: networkErrorText() });

/** Ends a reply whose question couldn't get its attachment. The upload may have told why. */
export const attachmentStepFailedError = (msg = text("uploadFailed")): MessageError => ({
  code: OwnErrorCode.attachmentFailed,
  msg,
});

/** These say by themselves what the user can do, or hold a text that is ready for the screen. */
const plainCodes: readonly number[] = [10002, 30510, OwnErrorCode.keptByService];

/** As the service gets it, and with it other devices. A stop has no number there. */
export function sentErrorText(error: MessageError): string {
  return isStop(error) ? error.msg : messageErrorText(error);
}

export function messageErrorText({ code, msg }: MessageError): string {
  return plainCodes.includes(code) ? msg : `(${code}) ${msg}`;
}
