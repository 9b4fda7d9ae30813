import type { FileInfo } from "../../data/records/FileInfo";
import type { MessageData } from "../../data/records/MessageContent";
import type { ReplyOptions } from "../replies/ReplyOptions";

/** All that goes with one question. It is taken from the input whole, and given back whole if it can't be sent. */
export interface ChatInput extends ReplyOptions {
  readonly text: string;
  /** What the service has read of the attached files. A question has either files or a quote. */
  readonly files?: readonly FileInfo[];
  /** The passage that the question is about. */
  readonly quote?: string;
  /** The sent question that this one becomes another version of. */
  readonly editedMessage?: MessageData;
  /** For a chat that opens with it: the path of a file that has still to go up. The question waits in the input. */
  readonly localFile?: string;
  /** Sends that question as soon as its file is there. */
  readonly sendAfterUpload?: boolean;
}

/** Files need no words. */
export function isQuestion({ text, files = [] }: ChatInput): boolean {
  return text.trim() !== "" || files.length > 0;
}
