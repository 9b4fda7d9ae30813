import type { MessageData } from "../../../data/records/MessageContent";
import { VideoHighlight } from "../../../data/records/VideoHighlight";
import { ChatItemCmdItemType } from "../../../foundation/enumerations";
import { webAddress } from "../../../foundation/requests/webAddresses";
import { newMessage } from "../../newMessage";
import { newOpening } from "../newOpening";

/** Something that the service has summarised or answered elsewhere, and that one wants to talk about. */
export interface SummaryHandoff {
  /** "videoSummary", "readingSummary", "pdfReading" or "searchEnhance". Others count as a page's summary without a name. */
  readonly kind: string;
  readonly title: string;
  readonly url: string;
  readonly summary: string;
  readonly highlights?: readonly VideoHighlight[];
  /** What a search was asked. */
  readonly question?: string;
}

/** As the service writes them, in every language. */
const headings: Readonly<Record<string, string>> = {
  videoSummary: "Video Summary",
  readingSummary: "Reading Summary",
  pdfReading: "Doc Summary",
};
const dataTypes: Readonly<Record<string, string>> = { videoSummary: "video_summary", searchEnhance: "text" };

/** Titles and addresses come from pages, and must stay what they are in a reply's Markdown. */
function linkTo({ title, url }: SummaryHandoff): string {
  const name = title.replace(/\s+/g, " ").replace(/[!-/:-@[-`{-~]/g, "\\$&");
  const address = webAddress(url)?.href ?? "";
  return `[${name}](${address.replaceAll("(", "%28").replaceAll(")", "%29")})`;
}

/** What the conversation about a summary begins with: what it's about, and the summary itself. */
export function summaryMessages(handoff: SummaryHandoff, conversationId: string): MessageData[] {
  const { kind, summary, highlights = [], question = "" } = handoff;
  const { question: asked, reply } = ChatItemCmdItemType;
  const isSearch = kind === "searchEnhance";
  const about = isSearch ? question : `${headings[kind] ?? ""}: ${linkTo(handoff)}`;
  // A reply without one would count as the opening, which isn't shown.
  const opening = newOpening(conversationId, undefined);
  const first = newMessage({
    conversationId,
    itemType: isSearch ? asked : reply,
    parentItemId: opening.co!.itemId,
    data: { type: "text", content: about },
  });
  const parentItemId = first.co!.itemId;
  const data = {
    type: dataTypes[kind] ?? "read_enhance",
    content: summary,
    ...(kind === "videoSummary" && {
      video_summary_info: { highlights: highlights.map((highlight) => VideoHighlight.write(highlight)) },
    }),
    ...(isSearch && { question_id: parentItemId }),
  };
  return [opening, first, newMessage({ conversationId, itemType: reply, parentItemId, data })];
}
