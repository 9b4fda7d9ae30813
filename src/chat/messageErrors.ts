import { type MessageError, OwnErrorCode } from "../data/records/MessageError";
import { networkErrorText, text } from "../l10n/texts";

export const stopError = (): MessageError => ({ code: OwnErrorCode.stopped, msg: text("canceledWhileTexting") });
export const isStop = (error: MessageError | undefined): boolean => error?.code === OwnErrorCode.stopped;

/** The connection failed, or the reply was cut off. */
export const streamError = (): MessageError => ({ code: OwnErrorCode.streamFailed, msg: networkErrorText() });

/** Ends a reply whose question could not get its attachment. */
export const attachmentStepFailedError = (): MessageError => ({
  code: OwnErrorCode.attachmentFailed,
  msg: text("uploadFailed"),
});

/** These say by themselves what the user can do, or hold a text that was made for the screen before. */
const plainCodes: readonly number[] = [10002, 30510, OwnErrorCode.keptByService];

export function messageErrorText({ code, msg }: MessageError): string {
  return plainCodes.includes(code) ? msg : `(${code}) ${msg}`;
}
