import { type RecordOf, record, text } from "../../foundation/record";

/** A web page attached to a question. */
export const WebPageInfo = record("WebPageInfo", { title: text, url: text, type: text });
export type WebPageInfo = RecordOf<typeof WebPageInfo>;
