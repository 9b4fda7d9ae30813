import { createHash } from "node:crypto";
import type { Answer } from "../Answer";
import { plainAnswer } from "../Answer";
import type { LocalService } from "../Call";
import { Refusal, refusalCode } from "../envelope";
import { type Fields, object, objects, text } from "../fields";
import { textOfFile } from "../fileReading";
import type { ChatItem } from "../State";

export interface ReadPage {
  readonly title: string;
  readonly sentences: readonly string[];
}

/** The name of a page in a summary's conversation. Undefined in all others. */
export function summarisedPage(items: readonly ChatItem[]): string | undefined {
  if (!items.some(({ data }) => data.type === "read_enhance")) return undefined;
  const files = items.flatMap(({ data }) => (data.file_infos ? objects(data, "file_infos") : []));
  const page = files.find(isPage);
  return page && text(object(page, "file_meta_info"), "title");
}

/** Reads a web page that was handed over, and refuses one that isn't whole. */
export async function readPage(service: LocalService, file: Fields): Promise<ReadPage> {
  const page = JSON.parse(await textOfFile(service, text(file, "file_uid"))) as Fields;
  const [title, content] = [text(page, "title"), text(page, "content")];
  for (const name of ["url", "full_content"]) text(page, name);
  const digest = createHash("md5").update(content).digest("hex");
  if (text(page, "content_md5") !== digest) {
    throw new Refusal(refusalCode.badRequest, "content_md5 isn't that of the content");
  }
  const sentences = content.match(/[^.!?。！？؟\n]+[.!?。！？؟]*/gu) ?? [];
  return { title, sentences: sentences.map((sentence) => sentence.trim()).filter((sentence) => sentence.length > 20) };
}

export const isPage = ({ file_type }: Fields): boolean => file_type === "webpage";

/** Says how much it has read, and takes some sentences from all over the page. */
export function summaryOf({ title, sentences }: ReadPage): Answer {
  const step = Math.max(1, Math.ceil(sentences.length / 5));
  const chosen = sentences.filter((_, index) => index % step === 0);
  const lines = chosen.map((sentence) => `- ${sentence}`).join("\n");
  return plainAnswer(`**${title}** has ${sentences.length} sentences. These tell what it is about:\n\n${lines}`);
}

/** Answers from the page's text, with the sentences that share most words with the question. */
export function answerFromPage({ title, sentences }: ReadPage, question: string): Answer {
  const words = question.toLowerCase().match(/[\p{L}\d]{4,}/gu) ?? [];
  const shared = (sentence: string) => words.filter((word) => sentence.toLowerCase().includes(word)).length;
  const [best] = [...sentences].sort((left, right) => shared(right) - shared(left));
  if (!best || shared(best) === 0) return plainAnswer(`**${title}** says nothing about that.`);
  return plainAnswer(`**${title}** says: “${best}”`);
}
