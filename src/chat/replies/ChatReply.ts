import type { MessageError } from "../../data/records/MessageError";

/**
 * What answers in a chat right now: one text, or several bots side by side. `startReply` of the open conversation stores
 * its messages, starts it and follows it to its end. Rows find what writes their message by its item id, with `ReplyPartNotifier.find`.
 */
export interface ChatReply {
  /** The item id of its first message. */
  readonly replyId: string;
  readonly isFinished: boolean;
  /** Why there is no answer. A reply that was stopped after its first words has one. */
  readonly error: MessageError | undefined;
  /** Asks the service. Resolves when the reply has ended, however. */
  start(): Promise<void>;
  /** Ends it now. What has arrived stays. The code tells who has ended it: without one it was the user. */
  stop(code?: number): void;
  /** What an answer changes in its conversation: what the lists show of it, its title. The chat calls it at the end. */
  updateConversation(): void;
}
