/*
 * Turns a question into the record for the service, whose type follows from what the question
 * holds. Files come before a quote, a quote before a skill, and plain text is what remains.
 */
import { AtBotInfo } from "../../data/records/AtBotInfo";
import { FileInfo } from "../../data/records/FileInfo";
import { SkillCardName } from "../../data/records/skillCard";
import { ChatItemDataType } from "../../foundation/enumerations";
import type { ChatInput } from "./ChatInput";

/** What the service gets of a question. */
export function questionData({ text, files = [], quote, atBot, chatModel, skill }: ChatInput): Record<string, unknown> {
  const shared = { content: text.trim(), at_bot_info: atBot && AtBotInfo.write(atBot), chat_model: chatModel };
  // A question with both a file and a quote goes out as fileWithText, and the quote isn't part of
  // the record.
  if (files.length) return { ...shared, type: ChatItemDataType.fileWithText, file_infos: files.map(FileInfo.write) };
  if (quote) return { ...shared, type: "quote", quote_content: quote };
  if (!skill) return { ...shared, type: ChatItemDataType.text };
  // The card repeats the trimmed text, so " hi " is "hi" in both places.
  const card = { skill_type: SkillCardName.write(skill), question: shared.content };
  return { ...shared, type: ChatItemDataType.skillCard, skill_card_info: card };
}
