import { type Codec, flag, type RecordOf, record, text, withDefault } from "../../foundation/record";

/** The app knows the types "text", "origin_complete", "translate_complete" and "error". */
const TranslatorResponseContent = record("TranslatorResponseContent", { type: text, content: text });
type TranslatorResponseContent = RecordOf<typeof TranslatorResponseContent>;

/** The service sends the content as an object, or as a text with its JSON. */
const content: Codec<TranslatorResponseContent> = {
  read: (json) => TranslatorResponseContent.read(typeof json === "string" ? JSON.parse(json) : json),
  write: TranslatorResponseContent.write,
};

/** One line about a turn that is being translated. */
export const TranslatorResponse = record("TranslatorResponse", { text: content, finished: withDefault(flag, false) });
export type TranslatorResponse = RecordOf<typeof TranslatorResponse>;
