import { integer, type RecordOf, record, text } from "../../foundation/record";
import { text as localized } from "../../l10n/texts";

/** Negative codes are the app's own. */
export const MessageError = record("MessageError", { code: integer, msg: text });
export type MessageError = RecordOf<typeof MessageError>;

/** Ends a reply whose question could not get its attachment. */
export const attachmentStepFailedError = (): MessageError => ({ code: -235, msg: localized("uploadFailed") });
