import { type Codec, flag, type RecordOf, record, text, withDefault } from "../../foundation/record";

/** The types "text", "origin_complete", "translate_complete" and "error" mean something. */
const TranslatorResponseContent = record("TranslatorResponseContent", { type: text, content: text });
type TranslatorResponseContent = RecordOf<typeof TranslatorResponseContent>;

/** It comes as an object, or as a text that holds one. */
const content: Codec<TranslatorResponseContent> = {
  read: (json) => TranslatorResponseContent.read(typeof json === "string" ? JSON.parse(json) : json),
  write: TranslatorResponseContent.write,
};

/** One line about a turn that is being translated. */
export const TranslatorResponse = record("TranslatorResponse", { text: content, finished: withDefault(flag, false) });
export type TranslatorResponse = RecordOf<typeof TranslatorResponse>;
