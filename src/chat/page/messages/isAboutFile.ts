import type { ConversationEntity } from "../../../data/tables/coreTables";
import { ConversationReadingInfoDataType } from "../../../foundation/enumerations";

/** The conversation is about a document. */
export function isAboutFile({ extra }: ConversationEntity): boolean {
  const { pdfId, type } = extra?.infoData?.readingInfo ?? {};
  return pdfId !== undefined || type === ConversationReadingInfoDataType.pdf;
}
