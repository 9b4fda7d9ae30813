/*
 * Takes from a conversation's data the PDF or website to name; a PDF without a name falls through
 * to the site.
 */
import type { ConversationEntity } from "../../data/tables/coreTables";
import { ConversationReadingInfoDataType } from "../../foundation/enumerations";
import { siteNameOf } from "../../ui/pictures/siteNameOf";

interface ReadingSource {
  readonly kind: "pdf" | "web";
  readonly name: string;
}

/** The document or website that a conversation began with. */
export function historyReadingSource({ extra, origin = "" }: ConversationEntity): ReadingSource | undefined {
  const { type, pdfName } = extra?.infoData?.readingInfo ?? {};
  if (type === ConversationReadingInfoDataType.pdf && pdfName) return { kind: "pdf", name: pdfName };
  const site = siteNameOf(origin.includes("://") ? origin : `https://${origin}`);
  // Needs a dot with text on both sides and no blank or slash: "example.com" passes, "localhost"
  // gives undefined.
  return /^[^\s/]+\.[^\s/]+$/.test(site) ? { kind: "web", name: site } : undefined;
}
