/*
 * Decides from a conversation's `extra` whether it concerns a document; one sign of it is enough.
 */
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { ConversationReadingInfoDataType } from "../../../foundation/enumerations";

/** The conversation is about a document. */
export function isAboutFile({ extra }: Pick<ConversationEntity, "extra">): boolean {
  // Without reading info both values are undefined.
  const { pdfId, type } = extra?.infoData?.readingInfo ?? {};
  return !!(extra?.localPdfPath || extra?.remotePdfUrl || pdfId) || type === ConversationReadingInfoDataType.pdf;
}
