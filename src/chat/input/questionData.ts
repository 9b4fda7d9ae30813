import { AtBotInfo } from "../../data/records/AtBotInfo";
import { FileInfo } from "../../data/records/FileInfo";
import { ChatItemDataType } from "../../foundation/enumerations";
import type { ChatInput } from "./ChatInput";

/** What the service gets of a question. */
export function questionData({ text, files = [], quote, atBot, chatModel }: ChatInput): Record<string, unknown> {
  const shared = { content: text.trim(), at_bot_info: atBot && AtBotInfo.write(atBot), chat_model: chatModel };
  if (files.length) return { ...shared, type: ChatItemDataType.fileWithText, file_infos: files.map(FileInfo.write) };
  return quote ? { ...shared, type: "quote", quote_content: quote } : { ...shared, type: ChatItemDataType.text };
}
