import type { MessageError } from "../data/records/MessageError";
import { networkErrorText, text } from "../l10n/texts";

const codes = { stopped: -200, keptByService: -233, streamFailed: -234 } as const;

/** The user stopped the reply, or left it. */
export const stopError = (): MessageError => ({ code: codes.stopped, msg: text("canceledWhileTexting") });
export const isStop = (error: MessageError | undefined): boolean => error?.code === codes.stopped;

/** The connection failed, or the reply was cut off. */
export const streamError = (): MessageError => ({ code: codes.streamFailed, msg: networkErrorText() });

/** These say by themselves what the user can do, or hold a text that was made for the screen before. */
const plainCodes: readonly number[] = [10002, 30510, codes.keptByService];

export function messageErrorText({ code, msg }: MessageError): string {
  return plainCodes.includes(code) ? msg : `(${code}) ${msg}`;
}
