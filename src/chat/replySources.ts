import type { TextMessageData } from "../data/records/MessageContent";
import { ChatSourceType } from "../foundation/enumerations";
import { webAddress } from "../foundation/requests/webAddresses";

/** A web page that a reply rests on. */
export interface ReplySource {
  /** By which the reply's text names it. */
  readonly number: number;
  readonly title: string;
  /** Undefined for what can't be opened. */
  readonly address: string | undefined;
  readonly snippet: string;
}

/** "[title](address)snippet". An address may have brackets of its own, as encyclopaedias write them. */
const link = /\[(.*?)\]\((?:((?:[^()\s]|\([^()\s]*\))*)|(.*?))\)/;

export function sourcesOf({ sources = [] }: Pick<TextMessageData, "sources">): readonly ReplySource[] {
  return sources.flatMap(({ sourceType, data: { text } }, index) => {
    if (sourceType === ChatSourceType.unknown) return [];
    const [found = "", title = "", whole, shortest = ""] = link.exec(text) ?? [];
    const address = webAddress(whole ?? shortest)?.href;
    return { number: index + 1, title, address, snippet: text.replace(found, "").trim() };
  });
}
