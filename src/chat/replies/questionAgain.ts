import type { MessageData } from "../../data/records/MessageContent";
import { skillOf } from "../../data/records/skillCard";
import type { ChatInput } from "../input/ChatInput";

/** What was asked, in order to ask it anew: without whom it went to and which model was to answer. */
export function questionAgain(question: MessageData): ChatInput {
  return {
    text: "message" in question ? question.message : "",
    files: "fileInfos" in question ? question.fileInfos : undefined,
    quote: "quoteContent" in question ? question.quoteContent : undefined,
    skill: skillOf(question),
  };
}
